#include "engine/sound/SoundSource.h"

#include "engine/Play.h"
#include "engine/sound/SoundTrack.h"

namespace engine {
namespace {

class SoundSourceTest : public PlayTest {
protected:
    const Shared<SoundClip> track = MakeShared<SoundTrack>("short", 0.5, "gym", "none.mid");
    SceneObject& object = World::Create("Radio");
    SoundSource& source = object.Add<SoundSource>();
};

TEST_F(SoundSourceTest, PlaysForTheLengthOfItsClipWhileItsObjectIsActive) {
    source.SetClip(track);
    source.Play();
    Frames(29);
    EXPECT_TRUE(source.IsPlaying());
    Frames(2);
    EXPECT_FALSE(source.IsPlaying());

    source.Play();
    object.SetActive(false);
    object.SetActive(true);
    EXPECT_FALSE(source.IsPlaying());
    FindSetting(source, "playOnAwake")->Read(true);
    object.SetActive(false);
    object.SetActive(true);
    EXPECT_TRUE(source.IsPlaying());
}

TEST_F(SoundSourceTest, SilenceWithoutAClip) {
    source.Play();
    source.PlayOnce(nullptr);
    source.SetVolume(0);
    EXPECT_FALSE(source.IsPlaying());
    EXPECT_THAT(log.lines, IsEmpty());
}

}
}
