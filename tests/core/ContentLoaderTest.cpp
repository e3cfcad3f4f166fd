/*
 * Follows a content file from the package, the storage or a server into the game. Each test places
 * files and checksums, names the wanted version and revision in the player state, and starts the
 * loader. A row in the content tells which place won, and the stub's request count tells whether
 * the network was used. The failing cases check that nothing half loaded stays behind: no content,
 * no new remembered revision, but a dialog for the player.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/Options.h"
#include "link/ClientToServer.h"
#include "platform/device/Device.h"
#include "platform/io/Formats.h"
#include "platform/run/Loop.h"
#include "sandbox/packer/Kinds.h"
#include "tests/support/HttpStub.h"
#include "tests/support/TestVillage.h"
#include "tests/support/WriteFile.h"

using namespace fern;
using testing::Contains;
using testing::IsEmpty;

namespace {

// A content file whose only row tells where it lay.
std::string contentFrom(const char* place) {
    // The nesting data, content, tables is what the loader expects, and the file is written as
    // AMF3.
    const Value tables =
        Value::list({{{"id", "c_crops"}, {"items", Value::list({{{"id", "wheat"}, {"from", place}}})}}});
    const Bytes file = writeAmf3({{"data", {{"content", {{"tables", tables}}}}}});
    return {file.begin(), file.end()};
}

std::string checksumOf(const std::string& file) {
    // The checksum file ends with a line break, as one written by a tool would, so the loader has
    // to accept it.
    return md5Hex({reinterpret_cast<const std::uint8_t*>(file.data()), file.size()}) + "\n";
}

// The package holds revision 5, the content server version "valley".
class LoadingContent : public testing::Test {
protected:
    LoadingContent() { writeFile(TestVillage::package() / "content/content.config", "version,valley\nrevision,5\n"); }

    // Serves a file together with its matching checksum. Tests that need a mismatch call serve()
    // themselves.
    void offer(const std::string& file) {
        server.serve("/valley.amf", file);
        server.serve("/valley.amf.md5", checksumOf(file));
    }
    // Where the content came from; empty when it did not come.
    std::string load(int revision, const char* version = "valley") {
        // Both flags are reset so that one test can load repeatedly. The wait ends when content
        // has arrived or when the loader has given up, which shows as playerStateInit turned off;
        // only the first gives a place to return.
        G::contentInit = false;
        G::playerStateInit = true;
        G::playerState.set("content_version", {{"version", version}, {"revision", revision}});
        G::cnt->getContent(server.address() + "/");
        platform::Loop::stepUntil([] { return G::contentInit || !G::playerStateInit; });
        return G::contentInit ? G::cnt->getData("c_crops", "wheat")["from"].toText() : "";
    }

    TestVillage village{{.texts = {{3383, "No server"}, {4060, "Try again"}, {4286, "Later?"}}}};
    HttpStub server;
};

}  // namespace

TEST_F(LoadingContent, TakesTheNearestSoundFile) {
    writeFile(TestVillage::package() / "content/valley.amf", contentFrom("package"));
    // The server offers the same bytes, so the row alone could not tell the two places apart. The
    // request count of 0 does.
    offer(contentFrom("package"));
    EXPECT_EQ("package", load(5));
    EXPECT_EQ(0, server.requestsOf("/valley.amf"));

    offer(contentFrom("server"));
    // Revision 6 is newer than the package's 5, so the server is asked, and the revision is
    // remembered for the next start.
    EXPECT_EQ("server", load(6));
    EXPECT_EQ(6, G::options->contentRevision());
    EXPECT_EQ("server", load(6));  // from the storage now
    EXPECT_EQ(1, server.requestsOf("/valley.amf"));
    EXPECT_THAT(village.takeReports(), IsEmpty());

    const std::filesystem::path stored = TestVillage::storage() / "content/valley.amf";
    std::filesystem::remove(stored);
    // A link in place of the stored file must not be taken for content. The first start fetches
    // the file once more, the second finds a usable one in the storage again, hence two requests
    // in all.
    std::filesystem::create_symlink("/etc/hostname", stored);
    for (int start = 0; start < 2; ++start) EXPECT_EQ("server", load(6));
    EXPECT_EQ(2, server.requestsOf("/valley.amf"));
}

TEST_F(LoadingContent, RefusesADamagedFileAndFetchesItAnew) {
    packer::Plan sample("sandbox/package");
    packer::planContent(sample);
    packer::Output package(TestVillage::package());
    for (const packer::Plan::Step& step : sample.steps())
        if (step.make) step.make(package);

    const std::filesystem::path packaged = TestVillage::package() / "content/valley.amf";
    std::string file = packer::readText(packaged);
    // The sound bytes are offered before the bit is flipped, so only the packaged copy is damaged.
    offer(file);
    file[file.size() / 2] ^= 1;
    writeFile(packaged, file);

    load(1);
    EXPECT_EQ(2u, G::cnt->getParameter("player_start_position").size());
    // The report shows that the damage was noticed, and the single request that the content came
    // from the server instead.
    EXPECT_THAT(village.takeReports(), Contains("loading_error"));
    EXPECT_EQ(1, server.requestsOf("/valley.amf"));
}

TEST_F(LoadingContent, EndsWithTheSessionThatAskedForIt) {
    offer(contentFrom("server"));
    G::contentInit = false;
    G::playerState.set("content_version", {{"version", "valley"}, {"revision", 6}});
    G::cnt->getContent(server.address() + "/");
    // The reload comes before the loop has run once. The second that follows would show a request
    // that was only late.
    G::c2s->gameWillReload.dispatch();
    village.pass(1);
    EXPECT_EQ(0, server.requestsOf("/valley.amf"));
    EXPECT_FALSE(G::contentInit);
}

TEST_F(LoadingContent, AsksThePlayerWhenThereIsNoContent) {
    const std::string sound = contentFrom("server");
    const struct {
        const char* what;
        std::string file, checksum;
        int revision;
        const char* version;
    } cases[] = {{"a path for a name", sound, checksumOf(sound), 6, "../valley"},
                 {"an older revision", sound, checksumOf(sound), 3, "valley"},
                 {"no checksum", sound, "0123", 6, "valley"},
                 {"another file than the checksum's", sound, checksumOf("other"), 6, "valley"},
                 {"no content", "garbage", checksumOf("garbage"), 6, "valley"},
                 {"no file", "", "", 6, "nowhere"}};
    // Revision 4 is neither the package's nor one that a case asks for, so a wrongly remembered
    // revision would show.
    G::options->setContentRevision(4);
    // Apart from the last, each case serves its file under "valley" and spoils one thing. This
    // test puts no content file into the package, so there is nothing to fall back on.
    for (const auto& c : cases) {
        server.serve("/valley.amf", c.file);
        server.serve("/valley.amf.md5", c.checksum);
        EXPECT_EQ("", load(c.revision, c.version)) << c.what;
        EXPECT_FALSE(G::contentInit) << c.what;
        // The dialog is looked for only after a frame has passed.
        village.frame();
        EXPECT_TRUE(platform::Device::instance().isDialogOpen()) << c.what;
        EXPECT_EQ(4, G::options->contentRevision()) << c.what;
    }
    // The refusals leave nothing behind that would block a later, sound load.
    offer(sound);
    EXPECT_EQ("server", load(6));
}
