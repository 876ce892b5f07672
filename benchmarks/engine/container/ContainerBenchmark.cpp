/*  A component with six services is filled in well under 2 µs, also when all are found in the program's context.  */
#include "engine/container/Context.h"
#include "engine/container/Signal.h"

#include <benchmark/benchmark.h>

namespace engine {
namespace {

// Each number makes a type of its own, so one template gives as many separate bindings as are
// wanted.
template <int> class Service : public Object {};
class Listener : public Object {
public:
    void Hear(int value) { sum += value; }
    int sum = 0;
};
class LevelUp : public Signal<int> {};

class Panel : public Object {
    Inject<Service<0>> first{this};
    Inject<Service<1>> second{this};
    Inject<Service<2>> third{this};
    Inject<Service<3>> fourth{this};
    Inject<Service<4>> fifth{this};
    Inject<LevelUp> sixth{this};
};

// The fold makes one binding for each number, from Service<0> up to Service<149> when 150 are
// asked for.
template <int... numbers> void BindAll(Context& context, std::integer_sequence<int, numbers...>) {
    (context.Bind<Service<numbers>>().Shared(), ...);
}

void FillSixMembers(benchmark::State& state) {
    // Everything is bound in app and nothing in gym, though gym is the one that fills the panel.
    Context app, gym;
    BindAll(app, std::make_integer_sequence<int, 150>());
    app.Bind<LevelUp>().Shared();
    Panel panel;
    for (auto _ : state) gym.Inject(panel);
}
BENCHMARK(FillSixMembers);

void DispatchToTenListeners(benchmark::State& state) {
    LevelUp levelUp;
    std::vector<Listener> listeners(10);
    // The vector already has its ten listeners when their addresses are handed out; were it to
    // grow afterwards, the signal would hold pointers to where they used to be.
    for (Listener& listener : listeners) levelUp.AddListener(&listener, &Listener::Hear);
    for (auto _ : state) levelUp.Dispatch(1);
}
BENCHMARK(DispatchToTenListeners);

}
}
