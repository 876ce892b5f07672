/*  A personal letter from the game server, which goes into the gym's mailbox. The server deletes its copy once the
    letter is saved with the gym.  */
#pragma once

#include "engine/values/Texts.h"
#include "game/core/state/Game.h"
#include "game/features/news/INewsProvider.h"
#include "game/features/news/PublicNewsConfig.h"
#include "game/services/server/Message.h"

namespace Quillfen::Liftora {

class NewsMessage : public Message {
    void Read(const Json& written) override {
        constexpr size_t longestText = 4000; // it goes into the save
        ReadJson(written, letter_);
        for (NewsLocalization& text : letter_.message)
            text.message = std::string(FirstCharacters(text.message, longestText));
    }

    void OnMessageArrived() override {
        if (!game->IsInMainMode()) return; // a friend's letters are not the player's
        if (!newsProvider->WasCollected(letter_.id)) newsProvider->Register(letter_); // else the server still has it
        Remove();
    }

    Inject<Game> game{this};
    Inject<INewsProvider> newsProvider{this};
    PublicNewsConfig letter_;
};

}
