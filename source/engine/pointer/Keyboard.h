/*  Keys and what is typed with them. Whoever owns the window, or a test, says what happens; the game reads the state of
    the frame, in which every press and every release is seen once.

    A named button is the key for one purpose: "Cancel" is Escape, which is also the back key of a phone. Several may
    wait for the same press. Whoever acts on it claims it, and from then on all questions about that press answer no:

        if (keyboard.WentUp("Cancel")) { keyboard.Claim("Cancel"); Close(); }  */
#pragma once

#include "engine/EnginePart.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/*  What it types without shift, or one of these.  */
enum class Key : char32_t {
    None = 0,
    SelectAll = 1, /* Ctrl+A */
    Backspace = 8,
    Tab = 9,
    Return = 13,
    Escape = 27,
    Space = 32,
    Delete = 127
};

class Keyboard : public EnginePart<Keyboard> {
public:
    static Key Named(std::string_view button); /* None for an unknown one */

    // What happens.
    void Press(Key key) { queue_.push_back({key, true}); }
    void Release(Key key) { queue_.push_back({key, false}); }
    void Type(std::string_view text) { typed_ += text; }

    // The frame.
    void NextFrame();
    bool WentDown(Key key) const { return Has(key, State::WentDown); }
    bool IsHeld(Key key) const { return Has(key, State::WentDown) || Has(key, State::Held); }
    bool WentUp(Key key) const { return Has(key, State::WentUp); }
    bool WentDown(std::string_view button) const { return WentDown(Named(button)); }
    bool IsHeld(std::string_view button) const { return IsHeld(Named(button)); }
    bool WentUp(std::string_view button) const { return WentUp(Named(button)); }
    void Claim(Key key);
    void Claim(std::string_view button) { Claim(Named(button)); }
    const std::string& Typed() const { return text_; }

private:
    enum class State : uint8_t { WentDown, Held, WentUp };
    struct KeyState {
        Key key;
        State state = State::WentDown;
        bool isClaimed = false;
    };
    struct QueuedInput {
        Key key;
        bool isDown;
    };
    bool Take(const QueuedInput& input);
    bool Has(Key key, State state) const;

    std::vector<QueuedInput> queue_;
    std::vector<KeyState> keys_; /* those that are down, and in the frame in which they go up */
    std::string typed_, text_;
};

}
