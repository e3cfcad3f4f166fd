#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

class TabLabel;

// What the tabs of the shop and of the stash share: an icon above a label, around the middle. A tab is named by its
// table, and takes taps only while it is not selected.
class Bookmark : public GUIContainer {
public:
    const std::string& id() const { return containerId; }

    virtual void selectTab();
    virtual void unselectTab();

    void addListener(lumencore::EventType type, const lumencore::Listener& listener) override;
    void removeListener(lumencore::EventType type, const lumencore::Listener& listener) override;

protected:
    struct Look {
        std::string_view unselected, selected, icon;
        std::string_view labelsTable;
        const char* popup;  // as the events name it
        double width;
    };

    Bookmark(std::string_view id, const Look& look);
    ~Bookmark() override;

    Ref<TabLabel> label_;

private:
    void showSelected(bool selected);

    const char* const popup_;
    Ref<GUIImage> unselectedBookmark_, selectedBookmark_;
};

}  // namespace fern
