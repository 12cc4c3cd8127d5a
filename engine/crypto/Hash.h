#pragma once
// Digests. MD5 only names files and spreads values; it protects nothing.

#include "engine/crypto/Bytes.h"

namespace engine {

Bytes Md5(ByteView data);
Bytes Sha256(ByteView data);

}
