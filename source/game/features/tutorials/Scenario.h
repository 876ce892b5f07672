/*  A tutorial or a cut scene: a file of content/machines, and the class that the file names. Its template is asked
    whether and how it runs; a copy of it, which the ScenarioRunner makes, runs the file's state machine.  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/container/MediatedView.h"
#include "engine/records/Json.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class IScenarioRunner;

class Scenario : public MediatedView {
public:
    virtual std::string Id() const = 0;
    virtual bool CanBlockSaves() const { return false; }

    /*  Takes its settings and its states from the file. Throws JsonError.  */
    void Read(Json file);
    /*  False, with one line in the log, if the file names an action or a state that there is not.  */
    bool CheckFile() const;
    /*  Ends this copy of the scenario.  */
    void Finish();

protected:
    const Json& File() const { return file_; }
    void OnStart() override;

private:
    void CopyFrom(const Component& other, const Copies&) override { file_ = static_cast<const Scenario&>(other).file_; }

    Inject<IScenarioRunner> scenarioRunner{this};
    Json file_;
};

}
