// Finds forbidden words anywhere in a text, whatever their case.
#pragma once

#include "engine/base/list.h"
#include "game/rooms.h"

namespace core::MaskWord {

// Forbidden for the rest of the run.
void SetWord(TextView word);
void SetWords(const List<Text>& words);

// True when the text holds none of them.
bool Check(TextView text);
// With the mask for each letter of those that it holds; of two that begin at one place, the longer counts.
Text Format(TextView text, char mask = '*');

}  // namespace core::MaskWord
