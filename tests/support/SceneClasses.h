#pragma once

#include <QSet>
#include <QString>

/// What the sources say about the screens of the players' game.
namespace SceneClasses {

/// The names of the scenes from which no other is derived.
QSet<QString> all();

}  // namespace SceneClasses
