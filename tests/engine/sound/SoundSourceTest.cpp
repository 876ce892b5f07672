/*
 * Checks when a sound source on an object of the world plays and falls silent, and how its clip
 * setting turns a path into a clip. Time passes in frames, and no listener is needed.
 */
#include "engine/sound/SoundSource.h"

#include "engine/Play.h"
#include "engine/files/Resources.h"
#include "engine/sound/SoundTrack.h"

namespace engine {
namespace {

class SoundSourceTest : public PlayTest {
protected:
    const Shared<SoundClip> track = MakeShared<SoundTrack>("short", 0.5, "none.mid");
    SceneObject& object = World::Create("Radio");
    SoundSource& source = object.Add<SoundSource>();
};

TEST_F(SoundSourceTest, PlaysForTheLengthOfItsClipWhileItsObjectIsActive) {
    source.SetClip(track);
    source.Play();
    // At 60 frames a second the clip of 0.5 seconds lasts 30 frames: 29 are just before its end,
    // 31 just after.
    Frames(29);
    EXPECT_TRUE(source.IsPlaying());
    Frames(2);
    EXPECT_FALSE(source.IsPlaying());

    source.Play();
    object.SetActive(false);
    object.SetActive(true);
    EXPECT_FALSE(source.IsPlaying());
    // Without this setting, switching the object off ends the sound and switching it on does not
    // bring it back.
    FindSetting(source, "playOnAwake")->Read(true);
    object.SetActive(false);
    object.SetActive(true);
    EXPECT_TRUE(source.IsPlaying());
}

TEST_F(SoundSourceTest, ClipsAreNamedByTheirPaths) {
    RegisterSounds();
    Resources::SetFolders({"content"});
    SettingMember& clip = *FindSetting(source, "clip");
    clip.Read("Sounds/music/tracks/full-house");
    EXPECT_FLOAT_EQ(source.Clip()->Length(), 140.69f);
    clip.Read("Sounds/effects/claim");
    EXPECT_EQ(source.Clip(), LoadSound("Sounds/effects/claim"));
    for (const char* missing : {"Sounds/effects/nothing", "Sounds/nothing/claim", "claim", ""})
        EXPECT_THROW(clip.Read(missing), JsonError) << missing;
    // The folders are shared by all tests, so they are set back.
    Resources::SetFolders({});
}

TEST_F(SoundSourceTest, SilenceWithoutAClip) {
    source.Play();
    source.SetVolume(0);
    EXPECT_FALSE(source.IsPlaying());
    EXPECT_THAT(log.lines, IsEmpty());
}

}
}
