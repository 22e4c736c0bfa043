namespace Ombra;

/// <summary>Base of typed data assets. They are filled as components are: public fields and members marked <see cref="StoredAttribute"/>.</summary>
public abstract class Record : EngineObject;
