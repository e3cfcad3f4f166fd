/*
 * Picks two symbols by style, lays them over each other and shows one at a time, depending on the
 * pointer. A click is reported before the handler runs.
 */
#include "gui/display/XButton.h"

#include "core/G.h"
#include "media/AssetManager.h"

namespace fern {

namespace {

struct Look {
    // A look without a hover symbol repeats its normal one: "tutor" shows "tutor_button_X" either
    // way.
    std::string_view style, normal, over = normal;
};

Look lookOf(std::string_view style) {
    static constexpr Look looks[] = {{"chapter", "chapter_button_X"},
                                     {"tutor", "tutor_button_X"},
                                     {"doghouse", "doghouse_button_X"},
                                     {"mobile", "button_x_ipad"}};
    for (const Look& look : looks)
        if (look.style == style) return look;
    return {"standard", "button_X", "button_X_over"};
}

}  // namespace

XButton::XButton(std::string_view style, Callback<> handler)
    : handler_(std::move(handler)), normal_(G::assetMgr->getAsset(lookOf(style).normal)),
      over_(G::assetMgr->getAsset(lookOf(style).over)) {
    over_->setVisible(false);
    addChild(normal_);
    addChild(over_);
}

void XButton::showHover(bool over) {
    normal_->setVisible(!over);
    over_->setVisible(over);
}

void XButton::onClick() {
    // Sent first, since the handler may close the window that holds this button.
    sendClickStatistic("red_x");
    handler_();
}

}  // namespace fern
