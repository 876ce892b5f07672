/*  One person in the picture: the body that a look asks for, the pose in which it was left, and what it holds.

        HumanoidFigure guest;
        guest.Dress(people, look);                      // again when mood or clothes change
        guest.Take(pose);
        guest.AddTo(list, place, {.indoors = true});    // in each frame; the figure stays until the frame is drawn  */
#pragma once

#include "engine/drawing/DrawList.h"
#include "engine/drawing/people/People.h"

namespace engine {

class HumanoidFigure {
public:
    void Dress(People& people, const HumanoidLook& look, People::Detail detail = People::Detail::Plain);
    void Take(const Pose& pose);
    void AddTo(DrawList& list, const Matrix& place, const DrawnLook& look = {}) const;

private:
    std::shared_ptr<const SkinnedMesh> mesh_;
    std::array<JointPose, jointCount> joints_;
    std::array<Pose::Prop, Pose::mostThings> things_;
};

}
