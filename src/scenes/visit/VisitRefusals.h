#pragma once

#include <QString>

class UserData;

/// Why the player can't do something in that owner's room, in the words that he is told. Empty when
/// he can.
namespace VisitRefusals {

QString stroke(const UserData& player, const UserData& owner);
QString present(const UserData& player, const UserData& owner, bool hasStrokedTeki);
/// Decorations and materials, called `kind`, are of no use before the owner's atelier is open.
QString atelierPresent(const UserData& owner, const QString& kind);
QString message(const UserData& player, const UserData& owner);

}  // namespace VisitRefusals
