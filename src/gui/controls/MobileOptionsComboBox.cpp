/*
 * Shows the current choice and, after a tap, a box of rows with that choice on top. The box is
 * built once and merely hidden; its rows are rebuilt by `showChoices` whenever `current_` changes.
 * A tapped row goes to `choose`, which closes the box and reports a new choice.
 */
#include "gui/controls/MobileOptionsComboBox.h"

#include "gui/widgets/GUIImage.h"
#include "gui/widgets/GUITextField.h"

namespace fern {

namespace {

constexpr int rowHeight = 43;
constexpr int rowPitch = 42;

}  // namespace

MobileOptionsComboBox::MobileOptionsComboBox(std::vector<std::string> choices, int current, Callback<int> chosen)
    : choices_(std::move(choices)), chosen_(std::move(chosen)), current_(current) {
    addImage("language_selection_ipad")->addListener("touchTap", bind(this, [this] { box_->setVisible(true); }));
    top_ = addText("choose_language", {-125, -22, 224, rowHeight}, {}, {.vAlign = IText::MIDDLE});

    const int height = rowHeight * int(choices_.size());
    box_ = addGroup({0, 47});
    box_->addImage("choose_language_slot_up", {0, -67});
    // The fill is stretched to the number of choices: three give a height of 129 and a scale of
    // 59.
    box_->addImage("choose_language_slot_fill", {0, -65, 1, (height - 11) / 2.0});
    box_->addImage("choose_language_slot_down", {0, height - 74});
    rows_ = box_->addGroup();
    box_->setVisible(false);
    showChoices();
}

MobileOptionsComboBox::~MobileOptionsComboBox() = default;

void MobileOptionsComboBox::showChoices() {
    // `at` throws if the current choice is not in the list, so an empty list is not possible.
    top_->setText(choices_.at(std::size_t(current_)));
    rows_->removeAllChildren(true);
    addRow(current_, 0);
    for (int choice = 0, row = 1; choice < int(choices_.size()); ++choice) {
        // The others keep their order: with four choices and 2 current, the rows are 2, 0, 1, 3.
        if (choice != current_) addRow(choice, row++);
    }
}

void MobileOptionsComboBox::addRow(int choice, int row) {
    const int top = -68 + row * rowPitch;
    // A text has no area that a finger could touch: an unseen strip lies under it.
    const Ref<GUIImage> strip = rows_->addImage("choose_language_slot_fill", {0, top, 1, rowPitch / 2.0});
    strip->setAlpha(0);
    strip->addListener("touchTap", bind(this, [this, choice] { choose(choice); }));
    rows_->addText(row == 0 ? "on_off" : "choose_language", {-115, top, 224, rowHeight}, choices_[std::size_t(choice)],
                   {.vAlign = IText::MIDDLE});
}

void MobileOptionsComboBox::choose(int choice) {
    box_->setVisible(false);
    if (choice == current_) return;
    chosen_(choice);
    current_ = choice;
    // The callback may have disposed of this list, whose rows must then not be rebuilt.
    if (!isDisposed()) showChoices();
}

}  // namespace fern
