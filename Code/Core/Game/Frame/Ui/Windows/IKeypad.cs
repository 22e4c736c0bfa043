namespace Velquor.Core;

/// <summary>A window on which a code is typed by the keys of its digits. Their order counts, so the host lets them down one a frame.</summary>
public interface IKeypad;
