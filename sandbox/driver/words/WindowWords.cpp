#include "core/G.h"
#include "gui/windows/MobilePopupManager.h"
#include "platform/io/Formats.h"
#include "platform/stage/TextField.h"
#include "sandbox/driver/Widgets.h"
#include "sandbox/driver/Words.h"

namespace fern::sandbox {

namespace {

void open(Playground& playground, Line& line) {
    const std::string name = line.takeWord("the name of a window");
    Value arguments = line.isEmpty() ? Value::list() : readJson(line.takeRest("a list"));
    if (!arguments.isList()) throw Error("The arguments of a window are a JSON list.");
    G::popwMgr->addPopup(name, arguments.edit());
    playground.playFrame();
}

bool isWindow(Playground&, std::string_view name) {
    if (name == "none") return !G::popwMgr || G::popwMgr->isEmpty();
    return G::popwMgr && G::popwMgr->getCurrentPopupType() == name;
}

bool displayListShows(const platform::Container& container, std::string_view text) {
    for (int i = 0; i < container.childCount(); ++i) {
        const Ref<platform::DisplayObject> child = container.childAt(i);
        if (!child->visible()) continue;
        if (const auto field = refCast<platform::TextField>(child); field && field->text().find(text) != text.npos)
            return true;
        if (const auto inner = refCast<platform::Container>(child); inner && displayListShows(*inner, text))
            return true;
    }
    return false;
}

bool shows(Playground& playground, std::string_view detail) {
    const std::string text = withSpaces(detail);
    return displayListShows(playground.stage(), text) ||
           std::ranges::any_of(visibleWidgets(), [&](const auto& widget) { return showsText(*widget, text); });
}

}  // namespace

extern const Words windowWords = {
    .lines = {{"open", open}},
    .states =
        {
            {"window", isWindow},
            {"shows", shows},
        },
    .figures = {{"windows-seen", "windows", [](Playground& playground) { return double(playground.windowsSeen()); }}},
};

}  // namespace fern::sandbox
