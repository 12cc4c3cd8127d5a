/*
 * Builds a self-signed X.509 certificate with OpenSSL and returns it as DER and as PEM, both
 * written from the same object. The alternative names are prepared first, then one chain of calls
 * fills in and signs the certificate.
 */
#include "engine/crypto/Certificate.h"

#include <openssl/pem.h>
#include <openssl/x509v3.h>

#include "engine/crypto/OpenSsl.h"

namespace engine {

Certificate MakeCertificate(const PrivateKey& key, const std::string& host, const std::string& address) {
    constexpr long Day = 24 * 3600;
    std::string names = "DNS:" + host + (address.empty() ? "" : ",IP:" + address);
    Owned<X509_EXTENSION, X509_EXTENSION_free> hosts(
        X509V3_EXT_conf_nid(nullptr, nullptr, NID_subject_alt_name, names.c_str()));
    Owned<X509, X509_free> owned(X509_new());
    X509* made = owned.get();
    // The chain stops at the first failure, and its order matters: the subject must be set before
    // it is copied as the issuer, and signing comes last because the signature covers all the
    // other fields. X509_add_ext stores a copy, so `hosts` still frees its own.
    Require(hosts && made && X509_set_version(made, X509_VERSION_3) &&
                ASN1_INTEGER_set(X509_get_serialNumber(made), 1) && X509_gmtime_adj(X509_getm_notBefore(made), -Day) &&
                X509_gmtime_adj(X509_getm_notAfter(made), 3650 * Day) &&
                X509_NAME_add_entry_by_txt(X509_get_subject_name(made), "CN", MBSTRING_ASC, ByteView(host).data(),
                                           static_cast<int>(host.size()), -1, 0) &&
                X509_set_issuer_name(made, X509_get_subject_name(made)) && X509_add_ext(made, hosts.get(), -1) &&
                X509_set_pubkey(made, key.Native()) && X509_sign(made, key.Native(), EVP_sha256()),
            "The certificate could not be made");
    return {ToDer(i2d_X509, made), WrittenText([&](BIO* text) { return PEM_write_bio_X509(text, made); })};
}

}
