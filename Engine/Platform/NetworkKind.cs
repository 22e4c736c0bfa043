/*
 * Platform.Network answers with these: Carrier when only mobile cards are up, Local also when the
 * query fails.
 */
namespace Ombra;

public enum NetworkKind { None, Carrier, Local }
