#include "engine/Engine.h"

int main() {
    engine::Engine engine;
    return 0;
}
