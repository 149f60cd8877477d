#pragma once

#include <QSize>
#include <QString>

/// The rules for what a person may write behind `./play`. Each `…Fault` is one line that tells him
/// what is wrong, or empty when nothing is.
namespace StartOptions {

/// Reads "1280x720"; not valid when it is no size that a window may have.
QSize screenOf(const QString& text);
QString screenFault(const QString& text);
QString serverFault(const QString& address);
QString systemFault(const QString& name);

/// The window for the present device: a phone with a notch gets the shape of its own screen, since
/// the game leaves room for the notch by that.
QSize usualScreen();

}  // namespace StartOptions
