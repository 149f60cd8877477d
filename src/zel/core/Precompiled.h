#pragma once

// What nearly every file of the game needs, read once for all of them. A change to any of these
// compiles everything anew, so the records of `model/` are not among them.
#include "async/Future.h"
#include "async/Futures.h"
#include "async/Tween.h"
#include "platform/art/View.h"
#include "platform/base/Object.h"
#include "platform/base/Precompiled.h"
#include "platform/base/Record.h"
#include "platform/base/Signal.h"
#include "platform/base/Value.h"
#include "platform/clip/Clip.h"
#include "platform/display/Container.h"
#include "platform/display/Node.h"
#include "platform/text/Text.h"
#include "zel/core/Actor.h"
#include "zel/core/Director.h"
#include "zel/core/Scene.h"
#include "zel/ui/component/TmButton.h"
#include "zel/ui/touch/TouchManager.h"
