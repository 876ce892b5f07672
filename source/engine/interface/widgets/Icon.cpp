#include "engine/interface/widgets/Icon.h"

namespace engine {

IconChoice IconChoice::From(const Value& value) {
    if (value.GetObject()) return {{}, value};
    return {value.To<std::string>(), {}};
}

}
