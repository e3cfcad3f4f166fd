/*
 * Picks the game's language and looks up its numbered texts. The constructor reads the list of
 * offered languages, init settles on one of them, and attemptLanguageChange hands the choice to
 * the options and loads its text file. getText then serves from an array indexed by text id, which
 * is empty until a language has been loaded.
 */
#include "core/content/LanguageManager.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include "core/G.h"
#include "core/log/Logger.h"
#include "gui/Options.h"
#include "platform/base/Errors.h"
#include "platform/base/Utf.h"
#include "platform/device/Device.h"
#include "platform/io/Files.h"
#include "platform/io/Formats.h"
#include "startup/Main.h"

namespace fern {

namespace {

constexpr std::string_view defaultLanguage = "en_us";
// Limits how far one line can grow the array of texts: an id of 1,000,001 is skipped.
constexpr unsigned highestTextId = 1'000'000;

// What shows in place of a text that cannot be there, whatever the language.
std::string mark(const char* marker, const Value& id) {
    Logger::error(std::string(marker) + " " + id.toText());
    return marker;
}

std::string fileOf(std::string_view language) { return "lang/Lockit_" + std::string(language) + ".lockit"; }

// Without a list the game speaks its default language.
Value readLanguages() {
    try {
        return readJson(platform::Files::package().readText("lang/lang.config"));
    } catch (const Error& error) {
        Logger::error(std::string("The list of languages is missing. ") + error.what());
        // With an empty list neither init nor deviceLanguage finds a match, and both fall back to
        // the default.
        return Value::list();
    }
}

}  // namespace

LanguageManager::LanguageManager() : languageData(readLanguages()) {}

void LanguageManager::init() {
    std::string language = G::options->language();
    if (language.empty() || language == "auto") language = deviceLanguage();
    // Compared in upper case, because attemptLanguageChange stores "EN_US" where the default reads
    // "en_us".
    const auto isChosen = [&](const Value& offered) { return toUpper(offered["id"].text()) == toUpper(language); };
    if (std::ranges::none_of(languageData.items(), isChosen)) language = defaultLanguage;
    Logger::warn("Language to load: " + language);
    attemptLanguageChange(language);
}

std::string LanguageManager::deviceLanguage() const {
    const std::string code = platform::Device::instance().facts.language;
    Logger::warn("Native device lang: " + code);
    for (const Value& language : languageData.items())
        for (const Value& iso : language["iso"].items())
            if (iso.text() == toLower(code)) return toLower(language["id"].text());
    return std::string(defaultLanguage);
}

void LanguageManager::attemptLanguageChange(std::string_view language) {
    const std::string wanted = toUpper(language);
    if (G::options->language() != wanted) G::options->setLanguage(wanted);
    // Clearing the flag lets the change after the reload go through. Until then currentLanguage
    // and the texts stay as they were.
    if (std::exchange(languageChanged, false)) return G::main->reloadWhenAnswered();  // the next village speaks it
    if (wanted == currentLanguage) return;
    currentLanguage = wanted;
    // currentLanguage keeps the wanted name even if the default's texts are loaded instead.
    if (!readTexts(wanted)) readTexts(toUpper(defaultLanguage));
}

bool LanguageManager::readTexts(std::string_view language) {
    if (!platform::Files::package().exists(fileOf(language))) {
        Logger::error("There are no texts in the language " + std::string(language) + ".");
        return false;
    }
    // Cleared only once the file is known to exist, so a missing one leaves the earlier texts in
    // place.
    texts_.clear();
    for (const std::string& line : split(platform::Files::package().readText(fileOf(language)), "\n")) {
        const std::vector<std::string> parts = split(line, "#+#");
        unsigned id = 0;
        // Takes the digits that start the line: "12#+#Hello" puts "Hello" at 12. Lines that don't
        // fit are skipped, and the last of several lines with one id wins.
        const auto [end, error] = std::from_chars(line.data(), line.data() + line.size(), id);
        if (parts.size() != 2 || error != std::errc() || id > highestTextId) continue;
        if (id >= texts_.size()) texts_.resize(id + 1);
        texts_[id] = parts[1];
    }
    return true;
}

std::string LanguageManager::getText(const Value& id) {
    if (!id.isTrue()) return {};
    // What cannot be read as a number becomes NaN, which compares false with the size and so
    // reaches the checks below.
    const double number = id.toReal(std::nan(""));
    if (number >= double(texts_.size())) return mark("! LOCKIT OUT OF BOUNDS !", id);
    if (!id.isNumber() || number < 0 || number != std::trunc(number))
        return mark(id.text().find("content has returned empty object") != std::string_view::npos
                        ? "! LOCKIT TAKEN FROM EMPTY DATA OBJECT !"
                        : "! LOCKIT SHOULD BE A NUMBER !",
                    id);

    const int index = int(number);
    if (!texts_[index].empty()) return texts_[index];
    if (const auto place = std::ranges::lower_bound(reportedMissing_, index);
        place == reportedMissing_.end() || *place != index) {
        // Noted before the report is made, so each missing id is reported once, even if the report
        // itself asks for the same text.
        reportedMissing_.insert(place, index);
        G::handleContentError("missing_lockit", {{"lockitNumber", index}});
    }
    return "!" + std::to_string(index);
}

}  // namespace fern
