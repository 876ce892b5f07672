#include "engine/pointer/Keyboard.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

namespace engine {

Key Keyboard::Named(std::string_view button) {
    if (button == "Cancel") return Key::Escape;
    return button == "Submit" ? Key::Return : Key::None;
}

void Keyboard::NextFrame() {
    std::erase_if(keys_, [](const KeyState& key) { return key.state == State::WentUp; });
    for (KeyState& key : keys_) key.state = State::Held;
    std::vector<Key> waiting; // what follows on a release that has to wait is another press and waits, too
    std::erase_if(queue_, [&](const QueuedInput& input) {
        if (std::ranges::find(waiting, input.key) == waiting.end() && Take(input)) return true;
        waiting.push_back(input.key);
        return false;
    });
    text_.clear();
    text_.swap(typed_);
}

/*  False when it has to wait for the next frame.  */
bool Keyboard::Take(const QueuedInput& input) {
    const auto known = std::ranges::find(keys_, input.key, &KeyState::key);
    if (known == keys_.end()) {
        if (input.isDown) keys_.push_back({input.key});
        return true;
    }
    if (known->state != State::Held) return input.isDown && known->state == State::WentDown;
    known->state = input.isDown ? State::WentDown : State::WentUp; // a key that is held repeats itself
    return true;
}

bool Keyboard::Has(Key key, State state) const {
    return std::ranges::any_of(
        keys_, [&](const KeyState& each) { return each.key == key && each.state == state && !each.isClaimed; });
}

void Keyboard::Claim(Key key) {
    const auto known = std::ranges::find(keys_, key, &KeyState::key);
    if (known != keys_.end()) known->isClaimed = true;
}

}
