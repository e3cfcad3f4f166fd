/*
 * Declares a popup that offers users as cards and reports the chosen ids, together or split by
 * whether they belong to social friends. The callbacks come in through their setters, show fills
 * the window, and dispose drops the callbacks again.
 */
#pragma once

#include "gui/windows/AskingWindow.h"
#include "gui/windows/MobilePopupWindow.h"
#include "social/dialogs/IFriendPicker.h"

namespace fern {

class ListDrag;
class SingleFriendSlot;

// Lets the player choose who gets a request or an invitation. The choice can still be read after it has closed.
class MobileFriendPicker : public MobilePopupWindow, public IFriendPicker {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);
    MobileFriendPicker();
    ~MobileFriendPicker() override;

    std::string getSelectedFBIds() const override;
    std::vector<std::string> getSelectedNonFBIds() const override;
    std::vector<std::string> getSelectedAllIds() const override;
    void setOnCancelCallback(const Callback<>& callback) override { onCancel_ = callback; }
    void setOnOkCallback(const Callback<>& callback) override { onOk_ = callback; }
    void show(const Value& users, std::string_view type, std::string_view itemId) override;
    void dispose() override;

private:
    void addHeader(int titleText, int subtitleText, const std::string& picture, double pictureScale);
    void addList(const Value& users);
    void addEmptyList(int text);
    void addButtons();
    void toggle(std::size_t index);
    void toggleAll();
    void onSelectionChanged();

    // Made together with the window, so it is there before show asks whether it is alone.
    const AskingWindow asked_ = AskingWindow::present();
    // One card for each user, in the order given; toggle addresses them by index. The card for
    // everyone is not among them.
    std::vector<Ref<SingleFriendSlot>> cards_;
    // Stays null when there are no users.
    Ref<SingleFriendSlot> selectAll_;
    Ref<GUIButton> sendButton_;
    Ref<ListDrag> drag_;
    Callback<> onOk_, onCancel_;
};

}  // namespace fern
