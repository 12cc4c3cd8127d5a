#pragma once
// Digests. MD5 only names files and spreads values; it protects nothing.

#include "engine/crypto/Bytes.h"

namespace engine {

Bytes Md5(ByteView data);
Bytes Sha256(ByteView data);

/// A signature that only the key's owners can make.
Bytes HmacSha256(ByteView data, ByteView key);
/// Takes the same time wherever the two differ.
bool IsSameSecret(ByteView a, ByteView b);

}
