/*
 * Exercises the packer's planning and running with the simplest work there is, copying text files
 * and listing the copies. Each test changes the sources or the package between calls of packCopies
 * and compares the steps made, the errors and the files left in the package. Every call builds a
 * new Plan but packs into the same folder.
 */
#include "sandbox/packer/Packer.h"

#include <algorithm>
#include <fstream>
#include <stdexcept>

#include <gtest/gtest.h>
#include <unistd.h>

namespace fern::packer {
namespace {

namespace fs = std::filesystem;

class PackerTest : public testing::Test {
protected:
    void SetUp() override {
        // Clears what a broken-off run with the same process number may have left, since old
        // outputs would change which steps are made.
        fs::remove_all(folder);
        fs::create_directories(sources);
    }
    void TearDown() override { fs::remove_all(folder); }

    void write(const std::string& name, const std::string& text) { std::ofstream(sources / name) << text; }

    // Copies each source, and lists the copies.
    PackReport packCopies() {
        Plan plan(sources);
        for (auto& source : plan.files(".", ".txt")) {
            auto name = source.filename().string();
            plan.add(name, {source}, [=](Output& output) {
                // Gives the tests a step that fails on demand: a source holding just "bad" throws,
                // and the text of the error ends up in the report.
                if (readText(source) == "bad") throw std::runtime_error("unreadable");
                output.write(name, readText(source));
            });
        }
        // Gets the names of the packed files as a sorted set, so the list reads the same whatever
        // order the copies were made in.
        plan.addLast("list", [](Output& output, const std::set<std::string>& packed) {
            std::string list;
            for (auto& name : packed) list += name + ";";
            output.write("list", list);
        });
        auto report = run(plan, package);
        std::sort(report.made.begin(), report.made.end());
        return report;
    }

    fs::path folder = fs::temp_directory_path() / ("fern-packer-test-" + std::to_string(getpid()));
    fs::path sources = folder / "sources";
    fs::path package = folder / "package";
};

using Steps = std::vector<std::string>;

TEST_F(PackerTest, MakesOnlyWhatChanged) {
    write("a.txt", "1");
    write("b.txt", "2");
    EXPECT_EQ((Steps{"a.txt", "b.txt", "list"}), packCopies().made);
    EXPECT_EQ(Steps{}, packCopies().made);

    write("a.txt", "3");
    // The list is not made again, because the names in it are the same as before.
    EXPECT_EQ(Steps{"a.txt"}, packCopies().made);
    EXPECT_EQ("3", readText(package / "a.txt"));

    // A missing output is enough to repeat its step, even with an unchanged source.
    fs::remove(package / "b.txt");
    EXPECT_EQ(Steps{"b.txt"}, packCopies().made);

    // Without its source the step is no longer planned, so its old output has to go and the list
    // has to change.
    fs::remove(sources / "b.txt");
    EXPECT_EQ(Steps{"list"}, packCopies().made);
    EXPECT_FALSE(fs::exists(package / "b.txt"));
    EXPECT_EQ("a.txt;", readText(package / "list"));
}

TEST_F(PackerTest, ReportsAFailedStepAndTriesItAgain) {
    write("a.txt", "bad");
    write("b.txt", "2");
    EXPECT_EQ(Steps{"a.txt: unreadable"}, packCopies().errors);
    EXPECT_EQ("2", readText(package / "b.txt"));
    // The source is as bad as before, yet the step runs again: a failure must not count as done.
    EXPECT_EQ(Steps{"a.txt: unreadable"}, packCopies().errors);

    write("a.txt", "good");
    EXPECT_EQ(Steps{}, packCopies().errors);
}

}  // namespace
}  // namespace fern::packer
