#pragma once

#include <vector>

#include "platform/base/Value.h"

// Makes sounds from short recipes, so that the package ships no recordings.
//
// A recipe is a list of voices, mixed together. A voice is either notes played on an instrument, or one sweep of a tone
// or of noise. `sandbox/package/sounds/README.md` describes the fields.
namespace fern::packer {

constexpr int sampleRate = 32000;
using Samples = std::vector<float>;

class Synth {
public:
    explicit Synth(Value instruments) : instruments_(std::move(instruments)) {}

    // Throws an Error that names what is wrong with the recipe.
    Samples play(const Value& recipe) const;

private:
    void playNotes(const Value& voice, Samples& mix) const;
    void playNote(const Value& instrument, double frequency, double at, double seconds, double volume,
                  Samples& mix) const;

    Value instruments_;
};

// The frequency of a note such as "C4", "F#5" or "Bb3".
double noteFrequency(std::string_view note);

}  // namespace fern::packer
