/*
 * Measures the sounds that SoundEffect renders from its recipes, and checks which variant is
 * played when. ReadSoundEffects makes the effects from JSON and leaves out, with a line in the
 * log, those it cannot read. Render gives the samples of one variant, and Loudness and Pitch judge
 * them without knowing the recipe. NextVariant remembers earlier calls, so its results depend on
 * the order and the times of the calls.
 */
#include "engine/sound/SoundEffect.h"

#include "engine/Play.h"

#include <fstream>

namespace engine {
namespace {

/*  The file is mono, with 16 bits.  */
void WriteWav(const std::string& path, const std::vector<float>& sound) {
    const uint32_t size = static_cast<uint32_t>(2 * sound.size());
    // The eleven numbers take 44 bytes, and the second counts all that follows it: 44 - 8 + size.
    // They are written as they lie in memory, which needs a machine that stores the lowest byte
    // first.
    const uint32_t head[] = {0x46464952, size + 36,     0x45564157, 0x20746d66, 16,  0x10001,
                             soundRate,  2 * soundRate, 0x100002,   0x61746164, size};
    std::ofstream file(path, std::ios::binary);
    file.write(reinterpret_cast<const char*>(head), sizeof(head));
    for (const float sample : sound) {
        // Samples have to lie between -1 and 1, or the result does not fit into 16 bits.
        const auto value = static_cast<int16_t>(std::lround(sample * 32767));
        file.write(reinterpret_cast<const char*>(&value), 2);
    }
}

/*  The loudest fifth of a second as the ear hears it, in LUFS (ITU-R BS.1770).  */
double Loudness(const std::vector<float>& sound) {
    // Each filter remembers its last two inputs and outputs, so samples have to pass in order and
    // each sound needs new filters that start from silence.
    struct Filter {
        double b0, b1, b2, a1, a2;
        double x1 = 0, x2 = 0, y1 = 0, y2 = 0;
        double operator()(double x) {
            const double y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
            x2 = std::exchange(x1, x);
            y2 = std::exchange(y1, y);
            return y;
        }
    };
    /*  The filters for 44100 samples a second.  */
    Filter head{1.530841230049834, -2.650979995153729, 1.1690790799210677, -1.6636551132560204, 0.7125954280732254};
    Filter low{1, -2, 1, -1.9891696736297957, 0.9891990357870394};
    const size_t width = soundRate / 5;
    std::vector<double> power;
    double sum = 0, most = 0;
    for (const float sample : sound) {
        const double heard = low(head(sample));
        power.push_back(heard * heard);
        // Keeps the sum over the last 8820 samples without adding them all up again: when the
        // 8821st is pushed, the first one is taken off.
        sum += power.back() - (power.size() > width ? power[power.size() - width - 1] : 0);
        // The sum is divided by the full width even while the window still fills, so a sound
        // shorter than a fifth of a second counts as if silence went before it.
        most = std::max(most, sum / width);
    }
    // A mean power of 0.01 gives -0.691 - 20 = -20.691. Pure silence gives minus infinity, which
    // fails the comparison with the recipe.
    return -0.691 + 10 * std::log10(most);
}

TEST(SoundEffect, AllEffectsOfTheGameAreCleanAndAsLoudAsTheirGroup) {
    // The path is relative, so the tests have to run from the folder that contains "content".
    const auto effects = ReadSoundEffects(Json::ReadFile("content/Sounds/effects.json"), "effects.json");
    EXPECT_GE(effects.size(), 35u);
    for (const auto& effect : effects) {
        double loudness = 0;
        for (size_t variant = 0; variant < effect->Recipe().variants.size(); ++variant) {
            SCOPED_TRACE(effect->Name() + "-" + std::to_string(variant + 1));
            const std::vector<float> sound = effect->Render(variant);
            // To listen to the sounds, set this variable to a folder that exists already; the
            // stream does not make one.
            if (const char* const folder = std::getenv("WRITE_SOUNDS"))
                WriteWav(Format("{0}/{1}-{2}.wav", folder, effect->Name(), variant + 1), sound);
            EXPECT_FLOAT_EQ(static_cast<float>(sound.size()) / soundRate, effect->Length());
            const auto [least, most] = std::ranges::minmax(sound);
            const float peak = std::max(-least, most);
            EXPECT_LT(peak, 0.6f) << "leaves no room for other sounds";
            // A sound that begins or ends away from zero makes a jump that is heard as a click.
            EXPECT_LT(std::max(std::abs(sound.front()), std::abs(sound.back())), 0.002f * peak) << "clicks";
            // The mean over the variants has to meet the recipe, so a single variant may be louder
            // or softer than that.
            loudness += Loudness(sound) / static_cast<double>(effect->Recipe().variants.size());
        }
        EXPECT_NEAR(loudness, effect->Recipe().loudness, 0.1) << effect->Name();
    }
}

/*  How often a sound crosses zero upwards, a second.  */
double Pitch(std::span<const float> sound) {
    // There is one upward crossing in each wave of a simple tone. The count is whole, so a tenth
    // of a second measures in steps of 10 Hz and half a second in steps of 2, which is why the
    // tolerances below differ.
    int crossings = 0;
    for (size_t i = 1; i < sound.size(); ++i) crossings += sound[i - 1] < 0 && sound[i] >= 0;
    return crossings * static_cast<double>(soundRate) / static_cast<double>(sound.size());
}

TEST(SoundEffect, NotesHaveTheirPitchAndSlide) {
    const auto effects = ReadSoundEffects(Json::Parse(R"({
        "waves": {"sine": [[1, 1, 1]]}, "groups": {"touch": {}},
        "effects": {"slide": {"group": "touch", "room": 0, "notes": [["A4", "A5"], ["Bb3", "Bb3"]], "voices": [
            {"wave": "sine", "pitch": "#1", "to": "#2", "slide": 0.2, "hold": 0.5, "fall": 0.1, "gain": 1}]}}})"),
                                          "test");
    ASSERT_EQ(effects.size(), 1u);
    const std::vector<float> up = effects[0]->Render(0);
    const std::vector<float> level = effects[0]->Render(1);
    const size_t tenth = soundRate / 10;
    // After half of the slide's 0.2 seconds the pitch is half an octave up, 1.414 times as high.
    // The middle between 1 and 1.414 is 1.207, so about 531 Hz is expected.
    EXPECT_NEAR(Pitch(std::span(up).subspan(0, tenth)), 440 * 1.207, 12); /* the mean from A4 to half way */
    EXPECT_NEAR(Pitch(std::span(up).subspan(2 * tenth, 3 * tenth)), 880, 4);
    EXPECT_NEAR(Pitch(std::span(level).subspan(0, 5 * tenth)), 233.08, 3);
}

TEST(SoundEffect, VariantsTakeTurnsAndTooMuchIsLeftOut) {
    constexpr int none = -1;
    struct Call {
        double now;
        size_t sounding;
        int variant;
    };
    struct Case {
        const char* name;
        double run;
        std::vector<Call> calls;
    };
    // A refused call leaves no trace: after 0.05 and 0.09 the next variant is still 1, and the 0.1
    // seconds apart are counted from the call at 0. With a run, calls less than 0.6 seconds after
    // the last one climb and then stay at the last variant; 2.1 is 0.6 after 1.5, so it starts
    // again at 0.
    const Case cases[] = {
        {"in turn", 0, {{0, 0, 0}, {1, 0, 1}, {2, 0, 2}, {9, 0, 0}}},
        {"too soon", 0, {{0, 0, 0}, {0.05, 0, none}, {0.09, 0, none}, {0.1, 0, 1}}},
        {"too many", 0, {{0, 0, 0}, {1, 2, none}, {1, 1, 1}}},
        {"a run climbs and stays", 0.6, {{0, 0, 0}, {0.5, 0, 1}, {1, 0, 2}, {1.5, 0, 2}, {2.1, 0, 0}, {2.2, 0, 1}}},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.name);
        SoundEffectRecipe recipe;
        recipe.variants.resize(3);
        recipe.run = each.run;
        recipe.apart = 0.1;
        recipe.most = 2;
        // A new effect for each case, since it remembers its turn and the time of its last sound.
        const auto effect = MakeShared<SoundEffect>(recipe);
        for (const Call& call : each.calls) {
            const auto variant = effect->NextVariant(call.now, call.sounding);
            EXPECT_EQ(variant ? static_cast<int>(*variant) : none, call.variant) << "at " << call.now;
        }
    }
}

TEST(SoundEffect, WhatCannotBeReadIsNamedAndTheRestPlays) {
    // The log has to be listening before the effects are read, as the lines come while reading.
    const LogLines log;
    // Each broken effect has one fault: an unknown wave, an unknown group, a second note where the
    // variant has one, a note that does not exist, and a fall far too long to render.
    const auto effects = ReadSoundEffects(Json::Parse(R"({
        "waves": {"sine": [[1, 1, 1]]}, "groups": {"touch": {}},
        "effects": {
            "noWave":  {"group": "touch", "voices": [{"wave": "saw", "pitch": 440, "fall": 1}]},
            "noGroup": {"group": "other", "voices": []},
            "noNote":  {"group": "touch", "notes": [["A4"]], "voices": [{"wave": "sine", "pitch": "#2", "fall": 1}]},
            "noPitch": {"group": "touch", "voices": [{"wave": "sine", "pitch": "H4", "fall": 1}]},
            "noEnd":   {"group": "touch", "voices": [{"wave": "sine", "pitch": 440, "fall": 1e12}]},
            "fine":    {"group": "touch", "voices": [{"wave": "sine", "pitch": 440, "fall": 1}]}}})"),
                                          "test.json");
    ASSERT_EQ(effects.size(), 1u);
    EXPECT_EQ(effects[0]->Name(), "fine");
    ASSERT_EQ(log.lines.size(), 5u);
    EXPECT_THAT(log.lines[0], testing::AllOf(HasSubstr("test.json"), HasSubstr("noWave"), HasSubstr("saw")));
}

}
}
