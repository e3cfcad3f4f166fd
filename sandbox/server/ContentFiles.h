#pragma once

#include <filesystem>
#include <optional>
#include <string>

#include "core/content/KindNames.h"
#include "platform/base/Value.h"

namespace fern::sandbox {

// The packed content folder: what the server hands out, and the tables that its own rules read.
class ContentFiles {
public:
    explicit ContentFiles(std::filesystem::path folder);  // throws when it is none

    Value version() const { return {{"version", name_}, {"revision", revision_}}; }

    std::span<const Value> rows(std::string_view table) const { return tables_[table].items(); }
    Value row(std::string_view table, const Value& id, std::string_view key = "id") const;
    // A tunable of "c_parameters".
    Value parameter(std::string_view name) const { return row(Tables::PARAMETERS, name)["value"]; }

private:
    std::string name_ = "none";
    int revision_ = 0;
    Value tables_ = Value::object();
};

// A file of the folder, or the checksum of one ("NAME.md5"), as the content server gives them.
std::optional<std::string> readContentFile(const std::filesystem::path& folder, const std::string& name);

}  // namespace fern::sandbox
