#pragma once

#include <string>
#include <string_view>

#include "platform/base/Signal.h"
#include "platform/base/Value.h"

namespace fern {

// Placeholder: the content tables.
class Content : public Object {
public:
    Signal<> contentLoaded;

    Value getData(std::string_view, const Value&) { return Value::object(); }
    Value getTable(std::string_view) { return Value::list(); }
    std::string getLockit(int) { return {}; }
    void getContent(std::string_view) {}
    void initContent(const Value&) {}
    void fillVolatileContent(const Value&) {}
    void sortShopTables() {}
};

}  // namespace fern
