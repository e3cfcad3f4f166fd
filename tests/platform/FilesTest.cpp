/*
 * Checks that StorageDirectory replaces, appends, reads and removes files beneath its root,
 * refuses paths that lead out of it, and copes with links, pipes and folders that stand where a
 * file should be. The fixture puts the storage one level below a folder of its own, so a test can
 * place things beside the storage and have them cleared away too. Reads in the background hand
 * over their results when Loop::step() runs.
 */
#include <gtest/gtest.h>

#include <fstream>
#include <sys/stat.h>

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

    // The process id keeps runs at the same time apart. root must be declared before storage,
    // which is built from it, and both are set before the constructor's body creates the folder.
    const fs::path root = fs::path(testing::TempDir()) / ("fern-files-" + std::to_string(getpid())) / "storage";
    const StorageDirectory storage{root};
};

}  // namespace

TEST_F(FilesTest, ReplacesWholeFiles) {
    storage.writeText("saves/options.json", "a long first text");
    // The shorter text must leave no tail of the longer one, and no helper file may remain in the
    // folder. Writing also creates the missing "saves" folder.
    storage.writeText("saves/options.json", "short");
    storage.append("saves/options.json", Bytes{'!'});
    EXPECT_EQ("short!", storage.readText("saves/options.json"));
    EXPECT_EQ(1, std::distance(fs::directory_iterator(root / "saves"), {}));

    storage.remove("saves/options.json");
    // Removing what is already gone is no error.
    storage.remove("saves/options.json");
    EXPECT_FALSE(storage.exists("saves/options.json"));
    EXPECT_THROW(storage.read("saves/options.json"), Error);
    EXPECT_THROW(storage.read("saves"), Error);
}

TEST_F(FilesTest, StaysInItsFolder) {
    fs::create_symlink("..", root / "up");
    EXPECT_THROW(storage.readText("up/other"), Error);

    // An absolute path, a climb, a climb hidden behind a step down, and a text with a zero
    // character. The last needs its length given, or the string would end at the zero and become
    // the valid path "a".
    const std::string paths[] = {"/etc/hostname", "../other", "a/../../other", std::string("a\0b", 3)};
    for (const std::string& path : paths) {
        EXPECT_THROW(storage.writeText(path, "x"), Error) << path;
        EXPECT_THROW(storage.exists(path), Error) << path;
    }
}

TEST_F(FilesTest, WhatIsNoPlainFileIsNotReadAndGivesWay) {
    const fs::path outside = root.parent_path() / "outside";
    // The inner function copies goal, because the paths given in the table are temporaries.
    const auto linkTo = [](const fs::path& goal) { return [=](const fs::path& at) { fs::create_symlink(goal, at); }; };
    // Opening a pipe for reading normally waits for a writer, so a careless read would hang here.
    const auto pipe = [](const fs::path& at) { ASSERT_EQ(0, mkfifo(at.c_str(), 0600)); };
    // Each case puts an obstacle at place. Reading "a/b" must then fail, while writing must clear
    // the obstacle away and leave just the one file in "a".
    const struct {
        const char* name;
        const char* place;
        std::function<void(const fs::path&)> make;
    } cases[] = {
        {"a link to a file", "a/b", linkTo(outside / "file")},
        {"a link to a folder", "a", linkTo(outside)},
        {"a link to itself", "a", linkTo("a")},
        {"a pipe", "a/b", pipe},
        {"a pipe beside the file", "a/b.new", pipe},
        {"a folder", "a/b", [](const fs::path& at) { fs::create_directories(at / "inside"); }},
        {"a file for a folder", "a", [](const fs::path& at) { std::ofstream(at) << "x"; }},
        {"a huge file", "a/b",
         [](const fs::path& at) {
             std::ofstream(at) << "x";
             // Makes a file of 2 GiB by setting its size, without writing that much. The wide type
             // matters, as 2 << 30 does not fit into an int of 32 bits.
             fs::resize_file(at, std::uintmax_t(2) << 30);
         }},
    };
    fs::create_directories(outside);
    std::ofstream(outside / "file") << "theirs";
    for (const auto& each : cases) {
        SCOPED_TRACE(each.name);
        fs::remove_all(root / "a");
        fs::create_directories((root / each.place).parent_path());
        each.make(root / each.place);
        EXPECT_THROW(storage.readText("a/b"), Error);
        storage.writeText("a/b", "ours");
        EXPECT_EQ("ours", storage.readText("a/b"));
        EXPECT_EQ(1, std::distance(fs::directory_iterator(root / "a"), {}));
    }
    // The links were replaced, not followed: what they pointed to is unchanged and nothing was
    // added beside it.
    EXPECT_EQ("theirs", StorageDirectory(outside).readText("file"));
    EXPECT_EQ(1, std::distance(fs::directory_iterator(outside), {}));
}

TEST_F(FilesTest, AFolderThatCannotBeUsedGivesErrors) {
    storage.writeText("file", "no folder");
    // The root itself is a plain file. Questions and removals take this as nothing there, while
    // reads and writes throw.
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
    // A forbidden path is reported to the listener like a missing file, not thrown.
    storage.readLater("../a", listen);
    storage.readLater("a", listen);
    EXPECT_EQ("", heard);
    // One step delivers all four results in the order they were asked for, the repeated "a"
    // included.
    Loop::step();
    EXPECT_EQ("a=first missing failed ../a failed a=first ", heard);
}
