namespace Velquor.Core;

/// <summary>Numbered texts for <see cref="fmt"/>.</summary>
public static class FmtTexts
{
    extension(fmt)
    {
        /// <summary>
        /// A text of the game by its number, with its conversions filled in; without arguments as it stands. "" for a text
        /// that is missing or does not fit the arguments.
        /// </summary>
        public static string format_text_resource(uint id, params ReadOnlySpan<object?> args)
        {
            if (!resource_helper.get_from_texts(id, out var text) || args.IsEmpty)
                return text;
            try
            {
                return fmt.sprintf(Q7Lang.Thousands, text, args);
            }
            catch (fmt.format_error)
            {
                Log.warn("format_text_resource({}) failed - invalid args for format string.", id);
                return "";
            }
        }
    }
}
