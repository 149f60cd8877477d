#pragma once

/// The program's memory, as the system counts it.
namespace Memory {

/// The heap keeps what was freed, and large pictures leave large holes in it. This hands them back
/// to the system. Using them again costs a little, so it is for the calm after a large change.
void giveBack();

}  // namespace Memory
