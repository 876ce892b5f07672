/*  A cut-scene timeline: props and cameras that follow keyframed paths, and operations called at set times. Its data is
    the "film" of a machine's file (content/machines/format.md).

        film.Play(ReadMachine("Scenarios/CutScenes/Car")["film"]);  */
#pragma once

#include "engine/objects/Component.h"
#include "engine/records/Json.h"
#include "engine/values/Maths.h"

#include <vector>

namespace engine {

class Film : public Component {
public:
    /*  Creates the props as children of this object and starts playing.  */
    void Play(const Json& film);
    /*  Stops playing and destroys the props.  */
    void Stop();
    bool Runs() const { return runs_; }
    void SetPaused(bool paused) { isPaused_ = paused; }

private:
    enum class Way : uint8_t { Even, Soft, Stop, Go, Cut };
    struct Key {
        float time;
        Vector3 at, turn;
        Way way;
    };
    struct Prop {
        Handle<SceneObject> object;
        std::vector<Key> path;
    };
    struct Call {
        float time;
        std::string operation;
    };

    void OnUpdate() override;
    void Show();
    static float Eased(Way way, float share);

    std::vector<Prop> things_;
    std::vector<Call> calls_;
    size_t next_ = 0;
    float time_ = 0;
    bool runs_ = false;
    bool isPaused_ = false;
};

}
