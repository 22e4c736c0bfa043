namespace Velquor.Protocol;

/// <summary>Data from outside that cannot be used. Its message tells all; where in the code it was noticed does not matter.</summary>
public abstract class DataFault(string message) : Exception(message);
