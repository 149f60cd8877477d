#pragma once

#include <QSet>
#include <QString>

/// What the sources say about the screens of the players' game.
namespace SceneClasses {

/// The names of its scenes, but for those that are only a base of others.
QSet<QString> all();

}  // namespace SceneClasses
