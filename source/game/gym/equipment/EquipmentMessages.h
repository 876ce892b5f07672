/*  The two kinds of message with which players help each other to repair a piece.  */
#pragma once

namespace Quillfen::Liftora {

void RegisterEquipmentMessages();

}
