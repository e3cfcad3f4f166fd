/*
 * Keeps each named record as a JSON file in the storage directory, and reads an unreadable one as
 * an empty object.
 */
#include "platform/io/SharedObject.h"

#include "platform/base/Errors.h"
#include "platform/io/Files.h"
#include "platform/io/Formats.h"

namespace fern::platform {

namespace {
std::string pathOf(std::string_view name) { return "shared/" + percentEncode(name) + ".json"; }
}  // namespace

Value SharedObject::read(std::string_view name) {
    try {
        const Value record = readJson(Files::storage().readText(pathOf(name)));
        return record.isObject() ? record : Value::object();
    } catch (const Error&) {
        return Value::object();
    }
}

void SharedObject::write(std::string_view name, const Value& record) {
    // The value becomes text before the file is written, so one that JSON refuses leaves the old
    // record as it was.
    Files::storage().writeText(pathOf(name), writeJson(record));
}

}  // namespace fern::platform
