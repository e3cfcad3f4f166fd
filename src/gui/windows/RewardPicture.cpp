/*
 * Draws rewards, each a value with a type and an amount. A RewardPicture keeps its reward so that
 * a tap on its help button can later open the tooltip about it. The row helper places finished
 * pictures at a fixed pitch, while the line helper switches off their own amounts and writes them
 * beside the pictures, measuring as it goes.
 */
#include "gui/windows/RewardPicture.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/RewardUtil.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/MobilePopupManager.h"

namespace fern {

RewardPicture::RewardPicture(const Value& reward, const RewardLook& look) : reward_(reward) {
    const Ref<GUIImage> picture = add(make<GUIImage>());
    GUIAssets::drawImage(*picture, RewardUtil::getRewardImageName(reward), true);
    picture->setMaxSize(look.size, look.size);

    const int edge = look.size / 2;
    // The amount hangs from the lower edge of the square: at size 100 its box begins 50 below the
    // origin, and 150 wide from -75 it stays centred.
    if (!look.amountStyle.empty())
        addText(look.amountStyle, {-75, edge, 150, 46}, std::string(look.amountPrefix) + reward["amount"].toText());
    // A type is either a text or a list whose second entry names a table. Other types get no
    // button, even when the look asks for one.
    if (look.helpButton && (reward["type"].isText() || reward["type"][1] == Tables::RECIPE))
        addImage("button_help_ipad", {edge, edge - 16})
            ->addListener("touchTap", bind(this, &RewardPicture::showTooltip));
}

void RewardPicture::showTooltipOf(const Value& reward) {
    const Value row = RewardUtil::getRewardData(reward);
    G::popwMgr->addPopupOnTop(PopupEnum::TOOLTIP_GENERIC, {RewardUtil::getRewardImageName(reward), row["name_text_id"],
                                                           row["description_text_id"]});
}

void addRewardRow(GUIContainer& parent, const Value& rewards, Point middle, double pitch, const RewardLook& look) {
    // Three rewards at pitch 120 around 400 stand at 280, 400 and 520. An empty list adds nothing.
    double x = middle.x - pitch * (double(rewards.size()) - 1) / 2;
    for (const Value& reward : rewards.items()) {
        parent.add(make<RewardPicture>(reward, look), {x, middle.y});
        x += pitch;
    }
}

void addRewardLine(GUIContainer& parent, const Value& rewards, Point middle, int pictureSize) {
    constexpr int gap = 16;
    const Ref<GUIContainer> line = parent.addGroup();
    double width = 0;
    for (const Value& reward : rewards.items()) {
        // `width` is the left edge of the next picture, whose origin is its middle, hence the half
        // size.
        line->add(make<RewardPicture>(reward, RewardLook{.size = pictureSize, .amountStyle = {}}),
                  {width + pictureSize / 2, 0});
        width += pictureSize + 6;
        const auto amount = line->addText("ink", {width, -20, 100, 40}, reward["amount"].toText(),
                                          {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE, .multiline = false});
        width += amount->getProperTextWidth() + gap;
    }
    // The gap after the last amount does not count. One picture of 60 with a text 30 wide gives 66
    // + 30 + 16 = 112, so the line starts 48 left of the middle.
    line->setPosition(middle.x - (width - gap) / 2, middle.y);
}

}  // namespace fern
