/*
 * Passes three levels on to one shared screen, each in its own colour; info and warn keep the
 * empty bodies of ILogger.
 */
#include "core/log/PopupLogger.h"

#include "core/log/MessageScreen.h"

namespace fern {

namespace {
Ref<MessageScreen> screen;
}

PopupLogger::PopupLogger(const Ref<platform::Stage>& stage) {
    // The former screen would otherwise stay on the stage; its waiting messages are not carried
    // over.
    if (screen) screen->removeFromParent();
    screen = make<MessageScreen>(stage);
    screen->setAlpha(0.4);
}

void PopupLogger::debug(const std::string& line) { screen->show(line, 0x490707); }
void PopupLogger::error(const std::string& line) { screen->show(line, 0xCB0404); }
void PopupLogger::fatal(const std::string& line) { screen->show(line, 0xDA31FF); }

bool PopupLogger::isShown() { return screen && screen->stage(); }

}  // namespace fern
