#pragma once
// Stands before the headers of the network library: that library's own code is then compiled once, in Asio.cpp, and
// not in each file that uses it.

#define BOOST_ASIO_SEPARATE_COMPILATION
#define BOOST_BEAST_SEPARATE_COMPILATION
