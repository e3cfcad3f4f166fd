/*
 * Brings a package up to date with a plan by doing only the steps that need it. `pack` lets the
 * kinds of assets fill a plan, and `run` gives it to a `Run`, which reads the record of the
 * previous run, compares digests, performs what differs and writes a new record. Ordinary steps
 * run in parallel and share `new_` and `report_` under one mutex. The last steps follow one by
 * one, since they are told what the others made, and stale files go once the new set is known.
 */
#include "sandbox/packer/Packer.h"

#include <algorithm>
#include <fstream>
#include <map>
#include <mutex>
#include <sstream>

#include "sandbox/packer/Kinds.h"
#include "sandbox/packer/Parallel.h"

namespace fern::packer {
namespace {

namespace fs = std::filesystem;

constexpr auto recordName = ".packed";

// What a step did the last time.
struct Record {
    std::string digest;
    std::set<std::string> files;
};
using Records = std::map<std::string, Record>;

// FNV-1a in 64 bits, where overflow simply wraps around. The length goes in after the characters,
// so that "ab", "c" and "a", "bc" are different input.
class Digest {
public:
    void add(std::string_view text) {
        for (unsigned char c : text) sum_ = (sum_ ^ c) * 1099511628211u;
        sum_ = (sum_ ^ text.size()) * 1099511628211u;
    }
    std::string text() const { return std::to_string(sum_); }

private:
    std::uint64_t sum_ = 14695981039346656037u;
};

// Another packer draws other pictures.
std::string programVersion() {
    std::error_code error;
    auto program = fs::read_symlink("/proc/self/exe", error);
    if (error) return {};
    return std::to_string(fs::last_write_time(program).time_since_epoch().count());
}

// Paths count as well as contents, so a renamed source changes the digest too. A source that
// cannot be read throws here, before the `try` in `perform` begins.
std::string digestOf(const Plan::Step& step, const std::string& version) {
    Digest digest;
    digest.add(version);
    for (auto& source : step.sources) {
        digest.add(source.generic_string());
        digest.add(readText(source));
    }
    return digest.text();
}

// One line a step: name, digest and files, between tabs.
Records readRecords(const fs::path& package) {
    // Without a record file no line is read, so nothing is known and each step runs.
    Records records;
    std::ifstream file(package / recordName);
    for (std::string line; std::getline(file, line);) {
        std::istringstream words(line);
        std::string name, word;
        std::getline(words, name, '\t');
        auto& record = records[name];
        std::getline(words, record.digest, '\t');
        while (std::getline(words, word, '\t')) record.files.insert(word);
    }
    return records;
}

void writeRecords(const fs::path& package, const Records& records) {
    std::ofstream file(package / recordName);
    for (auto& [name, record] : records) {
        file << name << '\t' << record.digest;
        for (auto& packed : record.files) file << '\t' << packed;
        file << '\n';
    }
}

std::set<std::string> filesOf(const Records& records) {
    std::set<std::string> files;
    for (auto& [name, record] : records) files.insert(record.files.begin(), record.files.end());
    return files;
}

class Run {
public:
    Run(const Plan& plan, fs::path package, Devices devices)
        : plan_(plan), package_(std::move(package)), devices_(devices) {
        fs::create_directories(package_);
        old_ = readRecords(package_);
    }

    PackReport finish() {
        auto& steps = plan_.steps();
        auto version = programVersion() + (devices_ == Devices::phones ? " for phones" : "");
        inParallel(steps.size(), [&](std::size_t i) {
            if (steps[i].make) perform(steps[i], digestOf(steps[i], version), steps[i].make);
        });
        // Taken before the last steps begin, so none of them is told of another's files.
        auto packed = filesOf(new_);
        for (auto& step : steps) {
            if (step.makeLast) makeLast(step, version, packed);
        }
        removeStale();
        writeRecords(package_, new_);
        return std::move(report_);
    }

private:
    void makeLast(const Plan::Step& step, const std::string& version, const std::set<std::string>& packed) {
        // The names of the packed files count like sources: when one comes or goes, the step runs
        // again even if it has no sources of its own.
        Digest digest;
        digest.add(digestOf(step, version));
        for (auto& name : packed) digest.add(name);
        perform(step, digest.text(), [&](Output& output) { step.makeLast(output, packed); });
    }

    void perform(const Plan::Step& step, const std::string& digest, const Plan::Make& make) {
        auto known = old_.find(step.name);
        // `old_` stays as the constructor left it, so reading it here needs no lock. A step also
        // runs again when one of its files has gone from the package.
        if (known != old_.end() && known->second.digest == digest && allExist(known->second.files)) {
            std::lock_guard lock(mutex_);
            new_.insert(*known);
            return;
        }
        Output output(package_, devices_);
        std::string error;
        try {
            make(output);
        } catch (const std::exception& e) {
            error = step.name + ": " + e.what();
        }
        std::lock_guard lock(mutex_);
        // A digest is a decimal number, so "failed" can't equal one and the step runs again next
        // time. What it wrote before the error is still recorded.
        new_[step.name] = {error.empty() ? digest : "failed", output.names()};
        report_.made.push_back(step.name);
        if (!error.empty()) report_.errors.push_back(error);
    }

    bool allExist(const std::set<std::string>& files) const {
        return std::all_of(files.begin(), files.end(), [&](auto& name) { return fs::exists(package_ / name); });
    }

    void removeStale() {
        auto kept = filesOf(new_);
        // Compares whole sets, not step by step, so a file that has moved from one step to another
        // stays.
        for (auto& name : filesOf(old_)) {
            if (!kept.contains(name)) fs::remove(package_ / name);
        }
    }

    const Plan& plan_;
    fs::path package_;
    Devices devices_;
    Records old_;
    Records new_;
    PackReport report_;
    std::mutex mutex_;
};

}  // namespace

PackReport pack(const fs::path& sources, const fs::path& package, Devices devices) {
    Plan plan(sources);
#define FERN_PLAN_KIND(function) function(plan);
    FERN_ASSET_KINDS(FERN_PLAN_KIND)
#undef FERN_PLAN_KIND
    return run(plan, package, devices);
}

PackReport run(const Plan& plan, const fs::path& package, Devices devices) {
    return Run(plan, package, devices).finish();
}

}  // namespace fern::packer
