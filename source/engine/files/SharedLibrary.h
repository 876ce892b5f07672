/*  A shared library that is loaded with the first call of one of its functions. Linked, it would cost every start, with
    all the libraries that it needs itself. The functions keep their names, and the types that its header declares:

        const SharedLibrary synthesizer("libfluidsynth.so.3");
        const LateFunction<::fluid_player_play> fluid_player_play{synthesizer, "fluid_player_play"};
        if (synthesizer.IsThere()) fluid_player_play(player);

    Once loaded it stays until the program ends.  */
#pragma once

#include <atomic>

namespace engine {

class SharedLibrary {
public:
    explicit constexpr SharedLibrary(const char* name)
        : name_(name) {}

    /*  Loads it. False when the device has none.  */
    bool IsThere() const;
    /*  Throws std::runtime_error, with the system's reason, when there is no such function.  */
    void* Find(const char* function) const;

private:
    const char* name_;
};

template <auto& declared> class LateFunction {
public:
    constexpr LateFunction(const SharedLibrary& library, const char* name)
        : library_(library)
        , name_(name) {}

    template <class... Arguments> auto operator()(Arguments... arguments) const {
        if (!address_) address_ = library_.Find(name_);
        return reinterpret_cast<decltype(&declared)>(address_.load())(arguments...);
    }

private:
    const SharedLibrary& library_;
    const char* name_;
    mutable std::atomic<void*> address_ = nullptr;
};

}
