/*
 * Orders urgency from low to high, since EngineLog drops levels below its own.
 */
namespace Ombra;

public enum EngineLogLevel { Info, Warn, Error }
