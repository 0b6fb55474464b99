/*
 * Hands the arguments to Start.Run, whose result becomes the exit code.
 */
using Velbrand.Desktop;

return Start.Run(args);
