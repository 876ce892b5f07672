/*  The root of a race's scene, through which the gym talks to it: it is given a level, a talent and his form, and
    answers with his place. It also takes the player's taps. A scene whose host has gone unloads itself.  */
#pragma once

#include "engine/container/MediatedView.h"
#include "engine/interface/widgets/Icon.h"
#include "engine/objects/Operation.h"
#include "engine/objects/Setting.h"
#include "engine/sound/SoundClip.h"
#include "engine/time/Task.h"
#include "engine/values/Collections.h"
#include "game/gym/exercises/Stats.h"
#include "game/gym/persons/body/CharacterBodyController.h"
#include "game/ui/windows/IBackKeyTaker.h"

namespace engine {
class StateMachine;
}

namespace Quillfen::Liftora {

class AvatarLoader;
class IFriendsManager;
class Music;
class PersonView;
class Player;

class MiniGameLevel : public Component {
public:
    Setting<std::string> id{this, "Id"};
    Setting<std::vector<Handle<CharacterBodyController>>> bots{this, "Bots"};
};

/*  Floats over a rival, with the picture of the player whose talent he is.  */
class BotOverheadIndicator : public Component {
public:
    /*  An empty name changes nothing.  */
    void SetAvatar(std::string picture);

private:
    Setting<Handle<Icon>> avatar{this, "avatar"};
};

class MiniGameView : public MediatedView, public IBackKeyTaker {
public:
    /*  Throws for a level that the scene does not have.  */
    void SetupLevel(std::string_view levelId, Object& host);
    void SetupParticipant(const PersonView& talent, bool autoPlay);
    void SetupParameters(const Map<ExerciseType, float>& suitabilities);
    /*  The race waits until the player has read its rule.  */
    void StartAfterTutorial();
    /*  Each race has the next piece.  */
    void PlayMusic(Music& music);
    /*  The place, from 1; 0 if the scene ends first.  */
    Task<int> PlayMiniGame();

private:
    void OnWake() override;
    void OnUpdate() override;
    Rank BackKeyRank() const override { return Rank::WholeScreen; }
    bool OnBackKey() override;
    Task<> SetUpBotIcon(Handle<SceneObject> bot, Shared<Player> stranger);
    Routine Repeat(Handle<Music> music, Shared<SoundClip> clip);

    void StartGame();
    void TapHandler();
    void ShowHelp() { StartAfterTutorial(); }
    void CompleteTutorial();
    void OnGameComplete(int place);

    Operation tapHandler_{this, "TapHandler", &MiniGameView::TapHandler};
    Operation showHelp_{this, "ShowHelp", &MiniGameView::ShowHelp};
    Operation completeTutorial_{this, "CompleteTutorial", &MiniGameView::CompleteTutorial};
    Operation onGameComplete_{this, "OnGameComplete", &MiniGameView::OnGameComplete};

    Setting<Handle<CharacterBodyController>> player{this, "player"};
    Setting<std::string> playerCharacterRoot{this, "playerCharacterRoot"}; /* these three are files of state machines */
    Setting<std::string> playerMGCharacter{this, "playerMGCharacter"};
    Setting<std::string> gameMaster{this, "gameMaster"};
    Setting<std::vector<Shared<SoundClip>>> clips{this, "clips"};
    Setting<Handle<SceneObject>> botIndicator{this, "botIndicator"};
    Setting<Handle<SceneObject>> tutorial{this, "tutorial"}, helpButton{this, "helpButton"};
    Inject<AvatarLoader> avatarLoader{this};
    Inject<IFriendsManager> friendsManager{this};

    static inline size_t soundOrder_ = 0;
    Answer<int> place_{this, 0};
    Handle<Object> host_;
    Handle<MiniGameLevel> chosenLevel_;
    Handle<StateMachine> runnerMachine_, thumbMachine_, masterMachine_;
    int framesWithoutHost_ = 0;
    bool autoPlay_ = false, hasStarted_ = false;
};

}
