/*
 * Sends an agent to the goal once, at the start, then watches each update until it is close enough
 * and drops the path. The arrived flag is never reset, so a later change of the goal moves nobody.
 */
#include "game/demo/Stroller.h"

#include "engine/Log.h"
#include "engine/objects/World.h"

namespace Quillfen::Liftora::Demo {

void Stroller::OnWake() { agent_ = &GetObject().GetOrAdd<WalkingAgent>(); }

void Stroller::OnStart() {
    if (!agent_->SetDestination(goal())) Log::Warning("[Walking] {0} cannot go where it wants to", GetObject().Path());
}

void Stroller::OnUpdate() {
    if (agent_->IsAtPassage()) agent_->WalkThroughPassage();
    const float left = glm::distance(GetTransform().Position(), agent_->Destination());
    // Dropping the path below makes this return early from then on, so an arrival is handled once.
    if (!agent_->HasPath() || left > agent_->stoppingDistance()) return;
    hasArrived_ = true;
    agent_->DropPath();
}

std::string Stroller::ListArrived() {
    const std::vector<Stroller*> all = World::FindAll<Stroller>();
    std::string names;
    size_t arrived = 0;
    for (const Stroller* stroller : all) {
        if (!stroller->HasArrived()) continue;
        // The count is still 0 for the first name, which therefore gets no comma. With three
        // strollers and none arrived the result is "nobody (0 of 3)".
        names += (arrived++ ? ", " : "") + stroller->GetObject().Name();
    }
    return all.empty() ? "" : Format("{0} ({1} of {2})", arrived ? names : "nobody", arrived, all.size());
}

}
