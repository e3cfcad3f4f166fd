#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

// A drop-down list of texts. It reports the number of each new choice.
class MobileOptionsComboBox : public GUIContainer {
public:
    MobileOptionsComboBox(std::vector<std::string> choices, int current, Callback<int> chosen);
    ~MobileOptionsComboBox() override;

private:
    void showChoices();
    void addRow(int choice, int row);
    void choose(int choice);

    const std::vector<std::string> choices_;
    const Callback<int> chosen_;
    int current_;
    Ref<GUITextField> top_;
    Ref<GUIContainer> box_, rows_;
};

}  // namespace fern
