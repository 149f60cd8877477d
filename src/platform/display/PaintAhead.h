#pragma once

#include "platform/display/Matrix.h"

class Node;

/// Paints what a tree draws before it is shown, so that the frame in which it appears finds the
/// pictures ready. The matrix tells how it will stand on the screen, and takes the place of the
/// node's own. When it comes to stand another way, nothing is lost but the work.
void paintAhead(Node& node, const Matrix& toScreen, const QRect& screen);
