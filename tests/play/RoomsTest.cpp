/*  The rooms on screen: the club's building, buying a block, and opening the sport club.  */
#include "engine/drawing/Camera.h"
#include "engine/drawing/ModelInstance.h"
#include "engine/navigation/Ground.h"
#include "engine/objects/World.h"
#include "game/gym/building/UnblockableCell.h"
#include "game/gym/building/WallSector.h"
#include "game/gym/camera/CameraController.h"
#include "game/gym/rooms/RoomConductor.h"
#include "play/Club.h"
#include "play/Riches.h"

#include <gmock/gmock.h>

namespace Quillfen::Liftora {
namespace {
using namespace testing;

class RoomsTest : public Test {
protected:
    void EnterAtLevel(int level) {
        play.PutSave(Playthrough::SaveOf({.level = level}));
        play.Enter();
        play.Wait(0.5);
    }
    Playthrough play;
};

TEST_F(RoomsTest, ANewClubIsOpenTowardsTheCamera) {
    EnterAtLevel(1);
    play.Picture("new-club");
    EXPECT_TRUE(ClubView(play).IsActivated());
    for (const Handle<WallSector>& wall : ClubView(play).WallsBuilder().Sectors()) {
        if (wall->Id().type != BorderType::Full) continue;
        const Vector3 at = wall->GetTransform().Position();
        EXPECT_EQ(wall->IsCurrentlyVisible(), at.x > 9.9f || at.z > 9.9f) << wall->Id().ToString();
    }
    EXPECT_THAT(play.errors, IsEmpty());
}

}
}
