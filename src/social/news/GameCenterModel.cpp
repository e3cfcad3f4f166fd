/*
 * Sorts the entries of an inbox reply into requests and gifts, and hands out copies of the two
 * lists. Both stay unset until the first fill, which is how an inbox never told differs from an
 * empty one.
 */
#include "social/news/GameCenterModel.h"

#include "platform/io/Formats.h"
#include "social/context/ForeignNames.h"

namespace fern {

Value GameCenterModel::copyOf(const Value& list) {
    // A new list, so that a receiver who adds or removes entries does not change the model's own.
    return list.isList() ? Value::list({list.items().begin(), list.items().end()}) : Value();
}

int GameCenterModel::getRequestsAndGiftsCount() const {
    return requests_.isList() ? int(requests_.size() + gifts_.size()) : -1;
}

void GameCenterModel::setRequestsAndGifts(const Value& entries) {
    requests_ = Value::list();
    gifts_ = Value::list();
    for (Value entry : entries.items()) {
        const std::string mark = entry["isRequest"].toText();
        // An entry with any other mark, or with none, is left out of both lists.
        if (mark != "1" && mark != "0") continue;
        entry.set("userName", foreignName(classicUnescape(entry["userName"].toText())));
        entry.set("type", mark == "1" ? "request" : "gift");
        (mark == "1" ? requests_ : gifts_).push(entry);
    }
}

void GameCenterModel::removeRequest(std::string_view id) {
    for (Value* list : {&requests_, &gifts_})
        for (std::size_t i = 0; i < list->size(); ++i)
            if ((*list)[i]["id"].toText() == id) return list->eraseAt(i);
}

}  // namespace fern
