/*  A component whose class this program does not know: its author's data is kept as it was written.  */
#pragma once

#include "engine/objects/Component.h"
#include "engine/records/Json.h"

#include <memory>
#include <string>

namespace engine {

class UnknownComponent : public Component {
public:
    const std::string& NameOfClass() const { return data_->name; }
    const Json& Settings() const { return data_->settings; }
    void Set(std::string name, Json settings) {
        data_ = std::make_shared<Data>(Data{std::move(name), std::move(settings)});
    }
    void CopyFrom(const Component& other, const Copies&) override {
        data_ = static_cast<const UnknownComponent&>(other).data_;
    }

private:
    struct Data {
        std::string name;
        Json settings;
    };
    std::shared_ptr<const Data> data_ = std::make_shared<Data>();
};

}
