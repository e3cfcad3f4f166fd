/*
 * Brings the content file of the wanted version into the game. `load` checks name and revision and
 * asks the server for the checksum; `onChecksum` then tries the package, next the storage, and
 * last downloads the file. Each source must match that checksum before `store` decodes it and
 * hands it to `Content`. Errors on the way end in `fail`, which stops the requests and tells
 * `ClientToServer`.
 */
#include "core/content/ContentLoader.h"

#include "core/Config.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/log/Logger.h"
#include "gui/Options.h"
#include "link/ClientToServer.h"
#include "media/Spinner.h"
#include "platform/io/Files.h"
#include "platform/io/Formats.h"

namespace fern {

namespace {

// An MD5 sum is 16 bytes, written as 32 hex digits.
constexpr std::size_t checksumLength = 32;
// 64 << 20 is 67,108,864 bytes, or 64 MiB.
constexpr std::size_t largestFile = 64 << 20;
constexpr int longestTime = 600;  // seconds, for the whole file

// The server's name for the content becomes part of a path.
bool isPlainFileName(std::string_view name) {
    // Without separators, a colon or a leading dot, the name stays inside the content folder:
    // "../x" is refused.
    return !name.empty() && name.front() != '.' && name.find_first_of("/\\:") == name.npos;
}

// Reads the number right after the mark: "revision,120" gives 120. `atoi` stops at the first
// character that is no digit.
int packagedRevision() {
    constexpr std::string_view mark = "revision,";
    const std::string config = platform::Files::package().readText("content/content.config");
    const std::size_t place = config.find(mark);
    if (place == config.npos) throw Error("The packaged content has no revision.");
    return std::atoi(config.c_str() + place + mark.size());
}

}  // namespace

ContentLoader::ContentLoader() {
    checksumRequest_->completed.add(bind(this, &ContentLoader::onChecksum));
    checksumRequest_->failed.add(bind(this, &ContentLoader::onFailed));
    fileRequest_->completed.add(bind(this, &ContentLoader::onDownloaded));
    fileRequest_->failed.add(bind(this, &ContentLoader::onFailed));
}

void ContentLoader::load(std::string_view contentServerUrl) {
    // Closes the requests of an earlier load before the fields they rely on, such as the version
    // and checksum, change.
    stop();
    G::c2s->gameWillReload.addOnce(bind(this, &ContentLoader::stop));
    const Value& wanted = G::playerState["content_version"];
    url_ = contentServerUrl;
    version_ = wanted["version"].toText();
    revision_ = wanted["revision"].toInt();
    try {
        if (!isPlainFileName(version_)) throw Error("Its name is \"" + version_ + "\".");
        isPackaged_ = revision_ == packagedRevision();
        const int stored = G::options->contentRevision();
        // An older revision than the stored one is refused, unless the package has it: with 12
        // stored, 10 passes only when the package is at 10.
        if (!isPackaged_ && revision_ < stored)
            throw Error("Wrong content revision... " + std::to_string(revision_) + " < " + std::to_string(stored));
    } catch (const Error& error) {
        return fail(error.what());
    }
    checksumRequest_->send({.url = url_ + version_ + ".amf.md5"});
}

void ContentLoader::stop() {
    checksumRequest_->close();
    fileRequest_->close();
    Spinner::hide(Spinner::CONTENT_CATEGORY);
}

void ContentLoader::onChecksum(const Bytes& file) {
    if (file.size() < checksumLength) return fail("Its checksum is damaged.");
    // Only the first 32 characters count; whatever follows them in the file is ignored.
    checksum_.assign(file.begin(), file.begin() + checksumLength);

    if (isPackaged_ && useLocal(platform::Files::package())) return;
    // The storage is tried only if its recorded revision is the wanted one.
    if (revision_ == G::options->contentRevision() && useLocal(platform::Files::storage())) return;
    Spinner::showCategory(Spinner::CONTENT_CATEGORY);
    fileRequest_->send({.url = url_ + version_ + ".amf", .longestTime = longestTime, .largestAnswer = largestFile});
}

bool ContentLoader::useLocal(const platform::Directory& folder) {
    Bytes file;
    try {
        if (!folder.exists(path())) return false;
        file = folder.read(path());
    } catch (const Error& error) {
        // After a failed read `file` is still empty, so the checksum test below turns it down and
        // the next source gets its turn.
        Logger::warn(error.what());
    }
    if (!hasRightChecksum(file)) {
        G::handleContentError("loading_error", {{"url", path()}});
        return false;
    }
    // The answer is true even if `store` fails: it has then called `fail` already, and a download
    // with the same checksum would bring the same bytes.
    store(file);
    return true;
}

void ContentLoader::onDownloaded(const Bytes& file) {
    if (!hasRightChecksum(file)) return fail("It arrived damaged.");

    // On a full device the game plays on, and loads it again next time.
    const bool kept = guarded([&] { platform::Files::storage().write(path(), file); });
    // `store` comes first, so the content is used even when it could not be written. The revision
    // is recorded only when both worked, since `onChecksum` relies on it to look in the storage.
    if (store(file) && kept) G::options->setContentRevision(revision_);
    Spinner::hide(Spinner::CONTENT_CATEGORY);
}

// Also catches an `Error` that escapes from whatever `initContent` starts, not just one from
// decoding.
bool ContentLoader::store(const Bytes& file) {
    try {
        G::cnt->initContent(readAmf3(file)["data"]);
        return true;
    } catch (const Error& error) {
        fail(error.what());
        return false;
    }
}

void ContentLoader::fail(std::string_view reason) {
    Logger::error("The content cannot be loaded. " + std::string(reason));
    // Stops first, so that no answer still under way arrives after the failure has been announced.
    stop();
    G::c2s->onFail();
}

bool ContentLoader::hasRightChecksum(const Bytes& file) const { return md5Hex(file) == checksum_; }

std::string ContentLoader::path() const { return std::string(Config::CONTENT_PATH) + version_ + ".amf"; }

}  // namespace fern
