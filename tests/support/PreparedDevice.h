#pragma once

class QString;

/// Writes the files that the device of a prepared player has. He has seen today's news.
void prepareDevice(const QString& player);
