#include <gtest/gtest.h>

#include "platform/base/Errors.h"
#include "platform/io/Files.h"
#include "platform/run/Loop.h"

using namespace fern;
using namespace fern::platform;
namespace fs = std::filesystem;

namespace {

class FilesTest : public testing::Test {
protected:
    FilesTest() { fs::create_directories(root); }
    ~FilesTest() override { fs::remove_all(root.parent_path()); }

    const fs::path root = fs::path(testing::TempDir()) / ("fern-files-" + std::to_string(getpid())) / "storage";
    const StorageDirectory storage{root};
};

}  // namespace

TEST_F(FilesTest, ReplacesWholeFiles) {
    storage.writeText("saves/options.json", "a long first text");
    storage.writeText("saves/options.json", "short");
    storage.append("saves/options.json", Bytes{'!'});
    EXPECT_EQ("short!", storage.readText("saves/options.json"));
    EXPECT_EQ(1, std::distance(fs::directory_iterator(root / "saves"), {}));

    // What cannot be replaced stays.
    fs::create_directories(root / "folder/inside");
    EXPECT_ANY_THROW(storage.writeText("folder", "text"));
    EXPECT_TRUE(storage.exists("folder/inside"));
    EXPECT_FALSE(storage.exists("folder.new"));

    storage.remove("saves/options.json");
    storage.remove("saves/options.json");
    EXPECT_FALSE(storage.exists("saves/options.json"));
    EXPECT_THROW(storage.read("saves/options.json"), Error);
    EXPECT_THROW(storage.read("saves"), Error);
}

TEST_F(FilesTest, StaysInItsFolder) {
    fs::create_symlink("..", root / "up");
    fs::create_symlink("../stray", root / "stray");
    fs::create_symlink("saves", root / "inside");
    storage.writeText("saves/a", "reached");
    EXPECT_EQ("reached", storage.readText("inside/a"));
    EXPECT_THROW(storage.append("stray", Bytes{1}), Error);

    const std::string paths[] = {"/etc/hostname", "../other", "a/../../other", "up/other", std::string("a\0b", 3)};
    for (const std::string& path : paths) {
        EXPECT_THROW(storage.writeText(path, "x"), Error) << path;
        EXPECT_THROW(storage.exists(path), Error) << path;
    }
}

TEST_F(FilesTest, AFolderThatCannotBeUsedGivesErrors) {
    storage.writeText("file", "no folder");
    const StorageDirectory broken{root / "file"};
    EXPECT_THROW(broken.writeText("a/b", "x"), Error);
    EXPECT_THROW(broken.writeText("b", "x"), Error);
    EXPECT_THROW(broken.append("b", Bytes{1}), Error);
    EXPECT_THROW(broken.readText("b"), Error);
    EXPECT_FALSE(broken.exists("b"));
    EXPECT_NO_THROW(broken.remove("b"));
}

TEST_F(FilesTest, ReadsInTheBackground) {
    storage.writeText("a", "first");
    std::string heard;
    auto listen = unowned([&](const FileResult& result) {
        heard +=
            result.path + (result.ok ? "=" + std::string(result.bytes.begin(), result.bytes.end()) : " failed") + " ";
    });
    storage.readLater("a", listen);
    storage.readLater("missing", listen);
    storage.readLater("../a", listen);
    storage.readLater("a", listen);
    EXPECT_EQ("", heard);
    Loop::step();
    EXPECT_EQ("a=first missing failed ../a failed a=first ", heard);
}
