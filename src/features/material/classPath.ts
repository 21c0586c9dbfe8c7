/** The exam on a class path such as "-10-101-1011-"; 0, which requests read as the user's own, on a shorter one. */
export const examIdIn = (classPath = '') => Number(classPath.split('-').map(id => id.trim()).filter(Boolean)[1]) || 0
