/*  Marks the tutorial that leads the player to the quest board, which takes no taps during any other that blocks.  */
#pragma once

namespace Quillfen::Liftora {

class ISportClubTutorial {};

}
