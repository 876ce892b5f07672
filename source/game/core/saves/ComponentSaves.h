/*  The components of a save as models, read from its document or about to be written into one. They are read and
    written together, because records of one component refer to those of another ("$id", "$ref").

    A component whose model is not registered has no owner in this build. It is kept as it came, and written again in
    its place with its references intact.  */
#pragma once

#include "engine/records/RecordType.h"
#include "game/Common.h"

#include <string>
#include <vector>

namespace Quillfen::Liftora {

struct ComponentSave {
    std::string name;
    const ObjectType* type = nullptr; /* of the model */
    std::shared_ptr<void> model;
    UnreadPart unread; /* written when there is no model */
};

struct ComponentSaves {
    std::vector<ComponentSave> all;

    const ComponentSave* Find(std::string_view name) const;

    struct AsJson {
        /*  An error names the component and the member: "Wallet.accounts[1].amount: …".  */
        static void Read(const Json& from, ComponentSaves& into, Reading& reading);
        static Json Write(const ComponentSaves& saves, Writing& writing);
    };
};

}
