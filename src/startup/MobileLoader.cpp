/*
 * Runs the loading screen on a simulated percentage. Callers register a wait, which sets a flag on
 * the one shared screen, while a timer moves the bar at random. When the last flag falls, a faster
 * timer covers the remaining distance, or the screen closes at once if the bar is already full.
 * Closing passes through GUIAssets and ends in destroy(), which looks at the flags again before it
 * tells the game and leaves the stage.
 */
#include "startup/MobileLoader.h"

#include "core/Common.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/log/Logger.h"
#include "gui/display/VekTextFieldNew.h"
#include "gui/pictures/GUIAssets.h"
#include "lumencore/Device.h"
#include "lumencore/textures/TextureManager.h"
#include "media/AssetManager.h"
#include "media/PictureSymbols.h"
#include "media/Spinner.h"
#include "platform/base/Chance.h"
#include "platform/stage/Stage.h"
#include "startup/Main.h"
#include "world/input/UserInputManager.h"
#include "world/map/MapBuilder.h"

namespace fern {

using lumencore::Device;
using platform::TextAlign;

namespace {

constexpr double creeping = 100, hurrying = 33;  // milliseconds a step
constexpr int full = 100;
constexpr const char* progressBar = "progressbar_collector_ipad";
constexpr std::string_view rightsNotice = "\u00a9 Kovrane";

}  // namespace

Value MobileLoader::getLoaderConfig() {
    Value layout{{"background", "loader_bg_ipad"},
                 {"logo", "logo_fern_story_loading_screen_ipad"},
                 {"logo_x", 0},
                 {"logo_y", -260},
                 {"copyright_style", "note_copyright"},
                 {"copyright_x", -125},
                 {"copyright_y", 345},
                 {"version_style", "note_copyright"},
                 {"version_x", 338},
                 {"version_y", 346},
                 {"progress_x", 13},
                 {"progress_y", 306}};
    // Entries from the content replace the built-in ones by name, so a table that holds just
    // logo_y moves the logo and leaves the rest of the layout as it is.
    const Value own =
        Common::arrayToDict(G::cnt->getData(Tables::PARAMETERS, "loader_config", {"value"})["value"], 0, 1);
    for (const auto [name, value] : own.members()) layout.set(name, value);
    return layout;
}

Ref<Object> MobileLoader::preparePictures(const Callback<>& ready) {
    const Value layout = getLoaderConfig();
    // Keep this list in step with the symbols that the constructor and addProgressBar() ask for.
    // One that is left out is not prepared ahead of the screen.
    return fern::preparePictures(
        {layout["background"].toText(), layout["logo"].toText(), progressBar, Spinner::PICTURE}, ready);
}

// --- Waiting

Ref<MobileLoader> MobileLoader::show() {
    // A living screen is handed out again with its progress and flags, so a second wait joins the
    // first instead of starting the bar anew.
    if (const auto shown = instance_.lock()) return shown;
    G::main->isLoadingBarCompleted = false;
    const auto screen = make<MobileLoader>();
    // The static reference is weak. The local one holds the new screen until the stage does.
    instance_ = screen;
    G::stage->addChild(screen);
    Logger::warn("Showing MobileLoader.");
    return screen;
}

void MobileLoader::createWaitingForVillageInit() {
    const Ref<MobileLoader> screen = show();
    screen->awaitsVillage_ = true;
    G::mapBuilder->villageInited.addOnce(bind(screen, &MobileLoader::villageInited));
}

void MobileLoader::createWaitingForTextures() {
    const Ref<MobileLoader> screen = show();
    screen->awaitsTextures_ = true;
    // Unlike the village's addOnce, this listener stays registered until texturesLoaded() takes it
    // off.
    G::device->addListener(Device::ALL_TEXTURES_UPLOADED, bind(screen, &MobileLoader::texturesLoaded));
}

void MobileLoader::villageInited() {
    Logger::warn("Village inited!");
    awaitsVillage_ = false;
    hurryWhenReady();
}

void MobileLoader::texturesLoaded() {
    Logger::warn("Textures reloaded");
    // advance() also calls this method without any event, so the listener has to be removed by
    // hand.
    G::device->removeListener(Device::ALL_TEXTURES_UPLOADED, bind(this, &MobileLoader::texturesLoaded));
    awaitsTextures_ = false;
    hurryWhenReady();
}

// --- Progress

void MobileLoader::hurryWhenReady() {
    // While the other wait is still open, the slow timer simply runs on.
    if (isWaiting()) return;
    stopTimer();
    // At 40 the fast timer gets 60 steps of 33 milliseconds, about two seconds at the longest. At
    // 100 the timer has already stopped, so nothing else would close the screen.
    progress_ >= full ? close() : startTimer(hurrying, full - progress_);
}

void MobileLoader::startTimer(double milliseconds, int steps) {
    timer_ = make<platform::Timer>(milliseconds, steps);
    timer_->ticked.add(bind(this, &MobileLoader::advance));
    timer_->completed.add(bind(this, &MobileLoader::onTimerEnd));
    timer_->start();
}

void MobileLoader::stopTimer() {
    // The member is emptied before the stop, and the local reference keeps the timer alive during
    // the call. Without a timer this does nothing.
    if (const Ref<platform::Timer> timer = std::exchange(timer_, nullptr)) timer->stop();
}

void MobileLoader::advance() {
    // Centring at each tick lets the screen follow a change of the stage's size.
    center();
    // A draw of 0.5 adds 1 + int(2.5) = 3. The sum may pass 100, so the text is capped: 40 reads
    // as 41%, and 102 as 100%.
    progress_ += 1 + int(Chance::next() * 5);
    progressText_->setText(std::to_string(std::min(progress_ + 1, full)) + "%");
    progressMeter_->setWidth(progress_);
    if (progress_ >= full) return onTimerEnd();

    Logger::warn("Loader at " + std::to_string(progress_));
    // Textures that were there all along, or failed, report nothing.
    if (awaitsTextures_ && !G::device->textureMgr->isLoading()) texturesLoaded();
}

// Reached when the timer runs out, or from advance() once the bar is full. If something is still
// awaited, the full bar stands still, and the end of the last wait closes the screen through
// hurryWhenReady().
void MobileLoader::onTimerEnd() {
    stopTimer();
    if (!isWaiting()) close();
}

void MobileLoader::close() { GUIAssets::registerForLoadingCompleted(bind(this, &MobileLoader::destroy)); }

void MobileLoader::destroy() {
    if (isWaiting()) return;  // the village has gone before its last picture came
    // Leaving the stage may drop the last strong reference, so this one keeps the object alive to
    // the end of the method.
    const Ref<MobileLoader> self = this;
    if (G::inputMgr) G::inputMgr->resetTouchPoints();
    // The flag is set before the signal, so that listeners who ask for it see true. The screen is
    // still on the stage while they run, and isShown() still says yes.
    G::main->isLoadingBarCompleted = true;
    G::main->loadingBarCompleted.dispatch();
    MenuWindow::destroy();
    instance_ = nullptr;
}

// --- The picture

MobileLoader::MobileLoader() {
    const Value layout = getLoaderConfig();
    addBackground(layout["background"].text());
    const auto logo = G::assetMgr->getAsset(layout["logo"].text());
    logo->setPosition(layout["logo_x"].toReal(), layout["logo_y"].toReal());
    addChild(logo);
    addProgressBar(layout);
    addLabel(layout, "copyright", rightsNotice, 300, TextAlign::left);
    addLabel(layout, "version", Common::getAppVersion(), 160, TextAlign::right);
    // Comes last because advance() uses the meter and the percentage text without checking them.
    startTimer(creeping);
}

void MobileLoader::addProgressBar(const Value& layout) {
    const auto group = make<platform::Sprite>();
    group->setPosition(layout["progress_x"].toReal(), layout["progress_y"].toReal());
    const auto bar = G::assetMgr->getAsset(progressBar);
    bar->setScaleX(2.5);
    bar->setScaleY(2.41);
    progressMeter_ = bar->childAt(1);
    // An empty sprite takes the meter's place, so that advance() can set its width without a null
    // check.
    if (!progressMeter_) progressMeter_ = make<platform::Sprite>();  // the bar is missing
    progressMeter_->setWidth(0);
    group->addChild(bar);

    constexpr double width = 120, height = 36;
    // Measured after scaling and in the group's coordinates, where the text is placed too. An area
    // 250 wide starting at 0 puts the text's left edge at (250 - 120) / 2 = 65.
    const Rectangle area = bar->boundsIn(group.get());
    progressText_ = make<VekTextFieldNew>("floating_text", width, height);
    progressText_->setTextBehaviour(TextAlign::center);
    progressText_->setText("0%");
    progressText_->setPosition(area.x + (area.width - width) / 2, area.y + (area.height - height) / 2);
    group->addChild(progressText_);
    addChild(group);
}

void MobileLoader::addLabel(const Value& layout, const std::string& name, std::string_view text, double width,
                            TextAlign align) {
    // The name is the prefix of three layout keys, such as version_style, version_x and version_y.
    // A new label needs all three in getLoaderConfig().
    const auto label = make<VekTextFieldNew>(layout[name + "_style"].text(), width, 30);
    label->setTextBehaviour(align);
    label->setText(text);
    label->setPosition(layout[name + "_x"].toReal(), layout[name + "_y"].toReal());
    addChild(label);
}

}  // namespace fern
