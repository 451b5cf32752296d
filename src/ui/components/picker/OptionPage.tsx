import { useEffect, useRef } from 'react';
import { FlatList } from 'react-native';
import { callHost } from '@/core/prompts';
import { Container, Icon, ListItem, Modal, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import { PageHeader } from '../frame/PageHeader';

export interface Option {
  label: string;
  value: any;
  color?: string;
}

interface OptionPageProps {
  isOpen: boolean;
  title: string;
  options: Option[];
  selectedValue?: any;
  /** A tap on an option saves it at once. */
  savesAtOnce?: boolean;
  onChoose: (value: any, index: number) => void;
  onClose: () => void;
}

/** A page with all options of a picker. */
export function OptionPage({ isOpen, title, options, selectedValue, savesAtOnce, onChoose, onClose }: OptionPageProps) {
  const chosenIndex = options.findIndex(({ value }) => value === selectedValue);
  const list = useRef<FlatList>(null);
  useEffect(() => {
    // A toast from the page before would cover the back button.
    if (isOpen) callHost('toast', toast => toast.hide());
  }, [isOpen]);
  /** Scrolls a long list to the chosen option. */
  const showChosen = () => {
    if (chosenIndex >= 0) list.current?.scrollToIndex({ index: chosenIndex, viewPosition: 0.5, animated: false });
  };
  return (
    <Modal visible={isOpen} animationType="slide" onRequestClose={onClose} onShow={showChosen}>
      <Container>
        <PageHeader title={title} onBack={onClose} />
        <FlatList
          ref={list}
          data={options}
          keyExtractor={({ value }, index) => `${value}-${index}`}
          initialNumToRender={Math.max(20, chosenIndex + 1)}
          onScrollToIndexFailed={() => {}}
          renderItem={({ item, index }) => (
            <ListItem
              role="option"
              aria-selected={item.value === selectedValue}
              savesAtOnce={savesAtOnce}
              onPress={() => onChoose(item.value, index)}
            >
              <Text style={{ flex: 1, color: item.color ?? AppColors.textPrimary }}>{item.label}</Text>
              {item.value === selectedValue && <Icon name="checkmark" xs style={{ color: AppColors.brand.primary }} />}
            </ListItem>
          )}
        />
      </Container>
    </Modal>
  );
}
