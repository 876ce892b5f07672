/*  Hides the lessons that a player has had already from the gym.  */
#pragma once

#include "game/features/tutorials/ITutorialsProvider.h"
#include "game/features/tutorials/TutorialSequence.h"

namespace Quillfen::Liftora {

class OpenLessons : public Object, public ITutorialsProvider {
public:
    /*  Those stay open whose files' names begin with one of these.  */
    OpenLessons(ITutorialsProvider& all, std::vector<std::string> beginnings)
        : all_(&all)
        , beginnings_(std::move(beginnings)) {}

    std::vector<Handle<TutorialSequence>> GetTutorialSequences() override {
        if (beginnings_.empty()) return {};
        std::vector<Handle<TutorialSequence>> lessons = all_->GetTutorialSequences();
        std::erase_if(lessons, [this](const Handle<TutorialSequence>& lesson) {
            const auto begins = [&](const std::string& each) { return lesson->GetObject().Name().starts_with(each); };
            return std::ranges::none_of(beginnings_, begins);
        });
        return lessons;
    }
    void RegisterFolderToSearchForTutorials(std::string folder) override {
        all_->RegisterFolderToSearchForTutorials(std::move(folder));
    }

private:
    Handle<ITutorialsProvider> all_;
    std::vector<std::string> beginnings_;
};

}
