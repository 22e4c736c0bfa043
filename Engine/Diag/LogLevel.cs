/*
 * Three severities whose values rise from Info to Error.
 */
namespace Ombra;

public enum LogLevel { Info, Warn, Error }
