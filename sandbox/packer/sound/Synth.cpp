/*
 * Turns a recipe into finished samples. Each voice is added to one shared mix, as notes or as a
 * sweep, and the whole mix then runs through a fixed chain of effects and levels. Chance comes
 * from seeds counted up along the recipe, so the same recipe sounds the same each time.
 */
#include "sandbox/packer/sound/Synth.h"

#include <cmath>

#include "platform/base/Errors.h"
#include "sandbox/packer/sound/Finish.h"
#include "sandbox/packer/sound/Metre.h"
#include "sandbox/packer/sound/Score.h"
#include "sandbox/packer/sound/Tone.h"

namespace fern::packer {

Samples Synth::play(const Value& recipe) const {
    Samples mix;
    std::uint32_t seed = 0;
    for (const Value& voice : recipe["voices"].items()) {
        // Leaves room for 1000 notes a voice, as playNotes counts the seed up for each: the first
        // voice's notes take 1001 to 2000.
        seed += 1000;
        if (voice.has("sweep"))
            playSweep(voice, seed, mix);
        else
            playNotes(recipe, voice, seed, mix);
    }
    if (mix.empty()) throw Error("The recipe makes no sound.");
    press(mix, recipe["press"].toReal());
    addEcho(mix, recipe["echo"].toReal());
    const double loop = recipe["loop"].toReal();
    if (loop > 0) closeLoop(mix, loop);
    setLoudness(mix, recipe["loudness"].toReal(-18));
    holdPeaks(mix);
    if (loop == 0) trimEnd(mix);
    fadeEnds(mix, recipe["fades"].toReal());
    return mix;
}

void Synth::playNotes(const Value& recipe, const Value& voice, std::uint32_t seed, Samples& mix) const {
    const Value& instrument = instruments_[voice["instrument"].text()];
    if (!instrument.isObject()) throw Error("There is no instrument \"" + voice["instrument"].toText() + "\".");
    const double start = voice["at"].toReal(), feel = recipe["feel"].toReal();
    const Metre metre(recipe, voice);
    Noise chance(seed);
    for (const WrittenNote& written : readNotes(recipe, voice)) {
        Note note;
        // Key 69 is 440 Hz and twelve keys double it, so 81 gives 880 Hz.
        note.frequency = 440 * std::exp2((written.key - 69) / 12.0);
        note.at = start + metre.timeOf(written.place);
        note.seconds = metre.timeOf(written.place + written.beats) + start - note.at;
        // A feel of 1 delays by 0 to 0.02 seconds, never forward. The length is already set, so
        // the delay does not shorten the note.
        note.at += feel * 0.01 * (1 + chance.next());
        note.volume = voice["volume"].toReal(0.5);
        note.strength = written.strength * metre.strengthOf(written.place) * (1 + feel * 0.15 * chance.next());
        note.pan = voice["pan"].toReal();
        note.seed = ++seed;
        playNote(instrument, note, mix);
    }
}

}  // namespace fern::packer
