#pragma once

/// The program's memory, as the system counts it. A page that is new to the program costs many
/// times what filling it does, and every screen needs thousands for its pictures.
namespace Memory {

/// From now on the heap keeps what was freed for the next screen, and grows in large pages
/// where the system has them. Once, when the program starts.
void keepAtHand();

}  // namespace Memory
