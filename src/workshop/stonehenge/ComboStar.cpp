/*
 * Turns a combo count into the picture of the step reached, with the next step's picture cropped
 * over it to show progress. The constructor builds the widgets, and setCombo fills them from the
 * steps. The cloud opens on a tap, or by itself when the count lands on a threshold.
 */
#include "workshop/stonehenge/ComboStar.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "platform/run/Tween.h"

namespace fern {

namespace {
constexpr int labelText = 6260;
}  // namespace

ComboStar::ComboStar() : steps_(G::cnt->getParameter("gacha_combo_star")) {
    addStretched(*this, "card", {-42, -38, 188, 76});
    star_ = add(make<GUIImage>(), {0, 0, 0.56});
    star_->addListener("touchTap", bind(this, &ComboStar::showCloud));
    overlay_ = add(make<GUIImage>(), {0, 0, 0.56});
    overlay_->setMouseEnabled(false);
    count_ = addText("collection_amount", {-40, -14, 80, 36});
    addText("hint_1", {46, -30, 86, 60}, G::cnt->getLockit(labelText), {.vAlign = IText::MIDDLE});

    cloud_ = addGroup({52, -76});
    cloud_->addImage("achi_cloud_3");
    cloudText_ = cloud_->addText("hint_1", {-86, -31, 172, 46}, {}, {.vAlign = IText::MIDDLE});
    cloud_->setMouseEnabled(false);
    cloud_->setVisible(false);
}

ComboStar::~ComboStar() = default;

void ComboStar::setCombo(int value) {
    count_->setText("x" + std::to_string(value));
    std::size_t next = 0;
    while (next < steps_.size() && steps_[next][0].toInt() <= value) ++next;
    // Below the first threshold the left index is -1, and past the last step the right one equals
    // the size; the isList checks sort out both cases.
    const Value reached = steps_[std::int64_t(next) - 1], ahead = steps_[next];

    if (reached.isList()) {
        GUIAssets::drawImage(*star_, "popups/" + reached[2].toText(), true);
        cloudText_->setText(G::cnt->getLockit(reached[1]));
        // The value is stored only when it equals a threshold, so setting the same count again
        // does not reopen the cloud.
        if (reached[0] == value && std::exchange(lastCloudShownVal_, value) != value) showCloud();
    }
    overlay_->setVisible(ahead.isList());
    if (!ahead.isList()) return;
    GUIAssets::drawImage(*overlay_, "popups/" + ahead[2].toText(), true);
    // With thresholds 5 and 10, a count of 7 shows 128 * 2 / 5 = 51.2 of the overlay's height.
    overlay_->cropHeight(IMG_HEIGHT * (value - reached[0].toReal()) / (ahead[0].toReal() - reached[0].toReal()));
}

void ComboStar::showCloud() {
    // A fade still running from an earlier call would go on dimming the cloud that is being
    // reopened.
    platform::Tween::killOf(cloud_.get());
    cloud_->setVisible(true);
    cloud_->setAlpha(1);
    platform::Tween::to(cloud_, 0.5, {{"alpha", 0}}, {.delay = 4});
}

}  // namespace fern
